#pragma once

#include "platform/types.h"
#include "tests/support/TemporaryFolder.h"

// One more picture in the image folder: a block of one colour within a transparent margin of some pixels.
void SavePicture(const std::string& name, int width, COLORREF colour);

// Small plain pictures for the buttons of fields, in place of the installation's.
class Skin {
public:
    Skin();
    ~Skin();

private:
    TemporaryFolder m_folder;
};
