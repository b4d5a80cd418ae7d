// The sanitizers' settings, for the tests and for the programs that are built with them.

// The web engine frees objects by another size than it made them with. What threads keep of libraries that are loaded late is
// guessed, sometimes wrongly: the leak check then reads where nothing is.
extern "C" const char* __asan_default_options() {
    return "new_delete_type_mismatch=0:intercept_tls_get_addr=0";
}

// What these libraries keep until the end is none of ours.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libdbus-1\n"
           "leak:libGLX_mesa\n"
           "leak:libQt6WebEngineCore\n"
           "leak:libfontconfig\n"
           "leak:QRhiGles2InitParams::newFallbackSurface\n";
}

// Libraries stay loaded: what one has kept could not be told from a leak once it is gone.
extern "C" int dlclose(void*) noexcept {
    return 0;
}
