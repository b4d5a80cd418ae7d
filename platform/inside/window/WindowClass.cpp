/*
 * Keeps a table from class names to the functions that make a window's behaviour and its plain
 * object; an unregistered name gets the base behaviour and a plain CWnd.
 */
#include "platform/inside/window/WindowClass.h"

#include <algorithm>
#include <cctype>
#include <map>
#include <string>

namespace {

struct WindowClass {
    MakeBehavior makeBehavior;
    MakeObject makeObject;
};

std::string Lowered(std::string name) {
    // tolower is undefined for negative values, which a signed char gives for bytes above 127.
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); });
    return name;
}

std::map<std::string, WindowClass>& Classes() {
    // Built on first use, so registering works even from static initialisers, whatever their
    // order.
    static std::map<std::string, WindowClass> classes;
    return classes;
}

const WindowClass* FindClass(const std::string& name) {
    const auto found = Classes().find(Lowered(name));
    return found == Classes().end() ? nullptr : &found->second;
}

}  // namespace

void RegisterWindowClass(const char* name, MakeBehavior make, MakeObject makeObject) {
    // Registering a name again replaces its entry.
    Classes()[Lowered(name)] = {std::move(make), std::move(makeObject)};
}

std::unique_ptr<WindowBehavior> MakeWindowBehavior(const std::string& className) {
    const WindowClass* known = FindClass(className);
    return known ? known->makeBehavior() : std::make_unique<WindowBehavior>();
}

std::unique_ptr<CWnd> MakePlainObject(const std::string& className) {
    const WindowClass* known = FindClass(className);
    return known && known->makeObject ? known->makeObject() : std::make_unique<CWnd>();
}
