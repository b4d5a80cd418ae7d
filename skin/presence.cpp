#include "skin/presence.h"

namespace skin {

Shapes Presence(int number) {
    struct Reason {
        COLORREF colour;
        Shapes sign;
    };
    static const Reason reasons[] = {
        {green, Tick({8, 8}, 7, white)},                                                                // at work
        {blue, Arrow({5.2, 10.8}, {10.8, 5.2}, white, 1.5, 3)},                                         // out
        {orange, {Disc({4.8, 8}, 1.1, white), Disc({8, 8}, 1.1, white), Disc({11.2, 8}, 1.1, white)}},  // in a meeting
        {violet,
         {Line({{8, 5.6}, {8, 11}}, 1.3, white), Line({{4.6, 5.2}, {8, 6}, {11.4, 5.2}}, 1.3, white),
          Line({{4.6, 10.4}, {8, 11.2}, {11.4, 10.4}}, 1.3, white)}},                        // in training
        {blue, {Line({{6, 4.6}, {10, 4.6}, {10, 11.4}, {6, 11.4}, {6, 4.6}}, 1.3, white)}},  // on the mobile phone
        {red, {Line({{4.8, 8}, {11.2, 8}}, 2, white)}},                                      // takes no calls
        {orange,
         {Line({{5, 6}, {5.6, 10.8}, {9.2, 10.8}, {9.8, 6}, {5, 6}}, 1.3, white),
          Arc({10.2, 8}, 1.5, -80, 80, 1.2, white)}},                                                          // eats
        {violet, {Line({{6.3, 5.4}, {6.3, 10.6}}, 1.7, white), Line({{9.7, 5.4}, {9.7, 10.6}}, 1.7, white)}},  // has a break
        {grey, Cross({8, 8}, 5.4, white, 1.5)},                                                                // on leave
        {grey, {Line({{8, 4.6}, {8, 8.2}, {10.4, 9.8}}, 1.5, white)}},                                         // away
    };
    const Reason& reason = reasons[number - 1];
    return Shapes{Disc({8, 8}, 7.2, reason.colour)} + reason.sign;
}

}  // namespace skin
