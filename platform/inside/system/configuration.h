#pragma once

#include <cstdlib>
#include <string>

// Where the user's programs keep what they are set to, without a slash at its end (private to the layer).
inline std::string ConfigurationFolder() {
    const char* configuration = std::getenv("XDG_CONFIG_HOME");
    const char* home = std::getenv("HOME");
    return configuration && *configuration == '/' ? configuration : std::string(home ? home : "") + "/.config";
}
