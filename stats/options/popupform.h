#pragma once

#include "uibase/dialog/DialogForm.h"

const DialogForm& PopupOptionsForm();
