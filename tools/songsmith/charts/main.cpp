// chartsmith: writes the chart of one song for one of the small games.
#include <fstream>
#include <iostream>

#include "GameChart.h"

using namespace songsmith;

int main(int count, char** words) {
    if (count != 6) {
        std::cerr << "chartsmith GAME SCORE GROOVES NOTES-A-SECOND OUTPUT.MID\n";
        return 2;
    }
    try {
        const Score score = readScore(words[2], words[3]);
        const Performance performance = perform(score);
        const MidiBytes midi = findGame(words[1])({score, performance, std::stod(words[4])});
        std::ofstream out(words[5], std::ios::binary);
        out.write(reinterpret_cast<const char*>(midi.data()), static_cast<std::streamsize>(midi.size()));
        if (out) return 0;
        std::cerr << words[5] << " cannot be written\n";
    } catch (const std::exception& fault) { std::cerr << fault.what() << '\n'; }
    return 1;
}
