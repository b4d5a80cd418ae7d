#pragma once

#include <QString>
#include <string>
#include <string_view>

// The system's texts as Qt's (private to the layer). Half a character at the end is left out.
QString QtFromCp949(std::string_view text);
std::string Cp949FromQt(const QString& text);
