#include <fstream>

// Stands in for the chart control.
extern "C" int DllRegisterServer() {
    std::ofstream("registered") << "yes";
    return 0;
}
