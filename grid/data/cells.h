/*
 * Names the kinds of cells and the borders they can have, and groups the kinds that behave as
 * combos or as buttons.
 */
#pragma once

#include "platform/types.h"

enum class CellKind {
    Text = 0,
    PushButton = 1,
    CheckBox = 2,
    Edit = 3,
    AskingCombo = 4,  // the owner is told before it opens
    Combo = 5,
    OtherCombo = 6,
    FlatButton = 7,
    Image = 8,
};

constexpr bool IsCombo(CellKind kind) {
    return kind == CellKind::AskingCombo || kind == CellKind::Combo || kind == CellKind::OtherCombo;
}
// An image counts as a button; Text, CheckBox and Edit belong to neither group.
constexpr bool IsButton(CellKind kind) {
    return kind == CellKind::PushButton || kind == CellKind::FlatButton || kind == CellKind::Image;
}

struct CellBorders {
    bool top = false;
    bool bottom = false;
    bool left = false;
    bool right = false;
};
