/*
 * Turns text into one posted message per byte, with CharacterLength deciding which two bytes are
 * halves of one character.
 */
#include "platform/inside/window/composition.h"

#include "platform/text/codepage.h"
#include "platform/window/queue.h"

void PostCharacters(HWND window, std::string_view text, UINT message) {
    for (std::size_t position = 0; position < text.size();) {
        const bool isDouble = CharacterLength(text, position) == 2;
        // Without BYTE, a signed char could be sign-extended.
        PostMessage(window, message, static_cast<BYTE>(text[position++]), isDouble ? FIRST_HALF : 0);
        if (isDouble) PostMessage(window, message, static_cast<BYTE>(text[position++]), SECOND_HALF);
    }
}
