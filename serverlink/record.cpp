#include "serverlink/record.h"

std::string KeepAliveRecord(const char* kind) {
    std::string record = "0050        ";
    record.append(kind).resize(trheader::keepAliveLength, ' ');
    return record;
}
