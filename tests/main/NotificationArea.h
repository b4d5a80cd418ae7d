#pragma once

// Of a desktop that shows icons of running programs, as long as this lives.
class NotificationArea {
public:
    NotificationArea();
    ~NotificationArea();
    NotificationArea(const NotificationArea&) = delete;
    NotificationArea& operator=(const NotificationArea&) = delete;

private:
    struct _XDisplay* m_display;
};
