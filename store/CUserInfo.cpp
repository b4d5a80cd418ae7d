#include "store/CUserInfo.h"

#include "platform/window/application.h"

#include <algorithm>
#include <cstring>

namespace {

void WriteEverybody() {
    for (auto& [id, options] : CUserInfo::Store().options) options.Write(id);
}

const LibraryHooks hooks([] { CUserInfo::Store(); }, WriteEverybody);

}  // namespace

CUserInfo& CUserInfo::Store() {
    static CUserInfo store;
    return store;
}

CUserEnvInfo* CUserInfo::OptionsOf(const char* id) {
    const auto found = Store().options.find(id);
    return found == Store().options.end() ? nullptr : &found->second;
}

CString FirstCharacters(const char* text, int length) {
    return CString(text, static_cast<int>(strnlen(text, static_cast<std::size_t>(std::max(0, length)))));
}
