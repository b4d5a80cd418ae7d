#pragma once

#include "common/CommandRecord.h"

// Every restart goes through the starter. Who asks for one ends afterwards; 1: the starter runs.

enum class Restart : char {
    SameUser = 'T',
    AnotherUser = 'O',
    NewPassword = 'D',
};
int RestartStarter(Restart how, const CommandRecord& startedWith);  // once in a process
int StartStarterAnew();                                             // as if the user had started it

// Puts a new starter in place that the updater has left. True: it runs, and this program has to end.
bool ReplaceStarterFromRecov(const CommandRecord& startedWith);
