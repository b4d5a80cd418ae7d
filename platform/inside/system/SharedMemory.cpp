/*
 * Maps a named file as shared memory, so that its holders see each other's writes. Create and Open
 * first let go of what was held before.
 */
#include "platform/inside/system/SharedMemory.h"

#include <sys/mman.h>
#include <sys/stat.h>

bool SharedMemory::Create(const char* name, std::size_t size) {
    Close();
    m_file = NamedFile("memory", name, NamedFile::Open::JoinOrCreate, size);
    // Map takes the file's real size, so joining memory of another size shows here and is given
    // up.
    if (Map() && m_size == size) return true;
    Close();
    return false;
}

bool SharedMemory::Open(const char* name) {
    Close();
    m_file = NamedFile("memory", name, NamedFile::Open::Join);
    return Map();
}

void SharedMemory::Close() {
    // Needs the size of the mapping, so m_size is cleared afterwards.
    if (m_data) munmap(m_data, m_size);
    m_data = nullptr;
    m_size = 0;
    m_file.Close();
}

bool SharedMemory::Map() {
    struct stat file {};
    if (!m_file.IsOpen() || fstat(m_file.Handle(), &file) != 0 || file.st_size <= 0) return false;
    const auto size = static_cast<std::size_t>(file.st_size);
    void* memory = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED, m_file.Handle(), 0);
    if (memory == MAP_FAILED) return false;
    m_data = static_cast<std::uint8_t*>(memory);
    m_size = size;
    return true;
}
