#pragma once

class TrRow;

// Rights come with the login of the main user, and are those of all lines.
void KeepRights(const char* userId, const TrRow& login);
