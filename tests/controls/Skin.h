#pragma once

#include "tests/support/TemporaryFolder.h"

// Small plain pictures for the buttons of fields, in place of the installation's.
class Skin {
public:
    Skin();
    ~Skin();

private:
    TemporaryFolder m_folder;
};
