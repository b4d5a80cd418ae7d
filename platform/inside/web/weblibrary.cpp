/*
 * Loads the page library at most once; the first call's check for root settles every later answer.
 */
#include "platform/inside/web/weblibrary.h"

#include <unistd.h>

#include <cstdlib>

HMODULE WebLibrary() {
    const bool isRefused = geteuid() == 0 && !std::getenv("QTWEBENGINE_DISABLE_SANDBOX");
    static const HMODULE library = isRefused ? nullptr : LoadLibrary("Webpage.dll");
    return library;
}
