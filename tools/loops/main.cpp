// loopsmith SCORE GROOVES SOUNDFONT TEMPO OUTPUT.ogg SECTION...
#include <cstdio>
#include <exception>

#include "Loop.h"

using namespace songsmith;

int main(int count, char** words) {
    if (count < 7) {
        std::fputs("usage: loopsmith SCORE GROOVES SOUNDFONT TEMPO OUTPUT.ogg SECTION...\n", stderr);
        return 2;
    }
    try {
        const Score score = readScore(words[1], words[2]);
        Orchestra orchestra(words[3]);
        writeOgg(recordLoop(score, std::stof(words[4]), {words + 6, words + count}, orchestra), words[5]);
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s: %s\n", words[1], e.what());
        return 1;
    }
}
