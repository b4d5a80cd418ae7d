#include "tests/starter/UpdateRun.h"

// update-once PORT FOLDER
int main(int, char** argv) {
    return !UpdateRun(argv[1], argv[2]).error.IsEmpty();
}
