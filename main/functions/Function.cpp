#include "main/functions/Function.h"

#include "store/users.h"

std::vector<FunctionGroup> FunctionsAt(Place place) {
    std::vector<FunctionGroup> groups = Functions();
    for (FunctionGroup& group : groups)
        std::erase_if(group.functions, [place](const Function& function) {
            return !(function.places & place) || (function.isOffered && !function.isOffered());
        });
    std::erase_if(groups, [](const FunctionGroup& group) { return group.functions.empty(); });
    return groups;
}

const Function* FunctionNumbered(MainFunction number) {
    for (const FunctionGroup& group : Functions())
        for (const Function& function : group.functions)
            if (number != MainFunction{} && function.number == number) return &function;
    return nullptr;
}

const CString& CurrentUserId() {
    return GetCurrentID();
}
