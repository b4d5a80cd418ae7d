#pragma once

#include "outside/operator/Exchange.h"

// What happens at the operator's when someone types a command like "call 01012345678".
struct Command {
    const char* usage;
    // What to tell of it, beside what the telephones tell themselves
    std::vector<Push> (*run)(Company& company, Telephones& telephones, const std::vector<CString>& arguments);
};

const std::map<std::string, Command>& Commands();
