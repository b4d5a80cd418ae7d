#pragma once

struct ProgramArguments;

// The main program, from the starter's command to the end of the main window.
int RunFrontdesk(const ProgramArguments& arguments);
