#pragma once

#include <QString>

// The installed family for a face that the system asks for: the only place that knows which faces are not free. Private to the
// layer.
QString InstalledFamily(const QString& face);
