#pragma once

// Tells that the telephone exchange refuses the line's password, and offers the help page for it.
void TellRefusedPassword();
