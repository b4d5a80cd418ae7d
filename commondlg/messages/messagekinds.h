#pragma once

#include "transactions/TrReply.h"
#include "uibase/dialog/GridForm.h"

#include <array>

// What the lists of sent, reserved and received messages differ in.

// A field of the search that is chosen from a few; the code of a choice is its place.
struct MessageFilter {
    const char* name;
    Field field;
    std::vector<const char*> choices;
};

struct MessageLook {
    char dateMark;
    const char* beforeTime;
    bool masksOwnNumbers;
};
constexpr MessageLook lookInList{'.', "\n", false}, lookInSheet{'/', " ", true};

struct MessageKind {
    const char* letter;  // as tr3024 names it
    const char* name;
    const char* fileName;
    std::vector<MessageFilter> filters;
    std::vector<GridColumn> (*columns)(const MessageLook& look);
    int textColumn, imageColumn, editColumn, choiceColumn;  // -1: none
    CString (*summary)(const TrReply& page);
};

enum MessageTab { SentMessages, ReservedMessages, ReceivedMessages, messageTabs };
const std::array<MessageKind, messageTabs>& MessageKinds();
