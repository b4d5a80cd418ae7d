#pragma once

struct _ESUserInfo;

// Puts the options that came with a user's login into the store.
void KeepOptions(const _ESUserInfo& user);
