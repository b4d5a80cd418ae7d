/*
 * Makes a uniquely named folder under the system's temporary directory, reads and writes files
 * inside it by relative names, and removes it with its contents on destruction.
 */
#pragma once

#include <stdlib.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

// A folder of a test's own, gone with the test.
class TemporaryFolder {
public:
    TemporaryFolder() {
        // mkdtemp writes the unique name over the six X's, so it needs a string that it may
        // change.
        std::string path = (std::filesystem::temp_directory_path() / "pelta-test-XXXXXX").string();
        m_path = mkdtemp(path.data());
    }
    ~TemporaryFolder() {
        std::error_code error;
        // The overload with an error code reports a file that can't be removed instead of
        // throwing, which in a destructor would end the program.
        std::filesystem::remove_all(m_path, error);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    std::string Path(const std::string& name) const { return (m_path / name).string(); }

    void Write(const std::string& name, const std::string& text) const {
        std::filesystem::create_directories((m_path / name).parent_path());
        std::ofstream(m_path / name, std::ios::binary) << text;
    }
    std::string Read(const std::string& name) const {
        // A file that isn't there reads as empty text.
        std::ifstream file(m_path / name, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }

private:
    std::filesystem::path m_path;
};
