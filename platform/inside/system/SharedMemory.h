#pragma once

#include "platform/system/NamedFile.h"

#include <cstddef>
#include <cstdint>

// Memory by name that the user's programs share, zeroed at first; it goes with its last holder.
class SharedMemory {
public:
    SharedMemory() = default;
    ~SharedMemory() { Close(); }
    SharedMemory(const SharedMemory&) = delete;
    SharedMemory& operator=(const SharedMemory&) = delete;

    bool Create(const char* name, std::size_t size);  // or joins what is there already, when it has this size
    bool Open(const char* name);                      // only what is there
    void Close();

    std::uint8_t* Data() const { return m_data; }
    std::size_t Size() const { return m_size; }

private:
    bool Map();

    NamedFile m_file;
    std::uint8_t* m_data = nullptr;
    std::size_t m_size = 0;
};
