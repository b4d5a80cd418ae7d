#pragma once

struct _ESUserInfo;
class TrRow;

// Puts the options that came with a user's login into the store.
void KeepOptions(const _ESUserInfo& user);

// Rights come with the login of the main user, and are those of all lines.
void KeepRights(const char* userId, const TrRow& login);
