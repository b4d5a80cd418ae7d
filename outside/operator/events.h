#pragma once

#include "outside/operator/Exchange.h"

// What the operator tells its clients when someone types a command like "call 01012345678".
struct Command {
    const char* usage;
    std::vector<Push> (*run)(Company& company, const std::vector<CString>& arguments);
};

const std::map<std::string, Command>& Commands();
