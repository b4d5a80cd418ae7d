#pragma once

// A socket that takes connections there; -1: it can't. Port 0 becomes a free one.
int OpenListener(const char* address, int& port);
