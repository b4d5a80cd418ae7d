/*
 * Gives the statistics pages their dialog forms, built once and shared.
 */
#pragma once

#include "transactions/callcounts.h"
#include "uibase/dialog/DialogForm.h"

const DialogForm& CountPageForm(CountedBy by);
const DialogForm& IndustryPageForm();
