#pragma once

namespace game::quillarc {

// What one play has brought.
struct ResultData {
    int score = 0;
    int star = 0;          // 0 to 3
    int countNote = 0;     // hits on glass
    int maxNotes = 0;      // notes in the chart
    int countDiamond = 0;  // diamonds won
};

}  // namespace game::quillarc
