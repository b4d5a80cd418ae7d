#include "common/CommandRecord.h"

#include "common/cipher.h"
#include "common/fields.h"

#include <cstdlib>

CommandRecord::CommandRecord(const CString& argument) {
    const std::string bytes = argument.GetLength() == argumentLength ? DecodeKeyedHex(argument.Text()) : std::string();
    if (bytes.size() == sizeof *this)
        std::memcpy(static_cast<void*>(this), bytes.data(), sizeof *this);
    else
        length = "";
}

bool CommandRecord::IsValid() const {
    return GetIntField(length.bytes, sizeof length) == sizeof *this;
}

CString CommandRecord::Argument() const {
    return EncodeKeyedHex({reinterpret_cast<const char*>(this), sizeof *this});
}

HWND CommandRecord::Starter() const {
    return reinterpret_cast<HWND>(std::strtoull(starterWindow.Text(), nullptr, 10));
}

void CommandRecord::SetStarter(HWND window) {
    SetDoubleField(starterWindow.bytes, static_cast<double>(reinterpret_cast<std::uintptr_t>(window)), sizeof starterWindow, 0);
}
