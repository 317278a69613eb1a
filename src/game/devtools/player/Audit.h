#pragma once
#include <map>

#include "engine/base/types/Type.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

// What the player owns.
struct Holdings {
    using Amounts = std::map<std::string, std::int64_t>;
    Amounts purse;  // comes and goes: coins, tokens, diamonds
    Amounts shelf;  // never becomes less: experience, stars, songs, themes, claimed milestones
    DESCRIBED(Holdings, purse, shelf)

    // Also of themes that only `known` lists: the catalogue learns of some from afar.
    static Holdings OfPlayer(const Holdings& known = {});
};

// Checks that the player has what was announced, no more and no less, and has it still after a restart: what there was
// at the end of a run is kept in the data folder for the next one.
class Audit {
public:
    static bool IsPossible();  // the profile and the services have been loaded
    Audit();                   // throws when the run before ended with something else
    void Check();              // throws with what is wrong; at a quiet moment

private:
    void ReadJournal();
    void OnBalanceChanged(const char* name, const Message& message);
    void KeepForNextRun() const;

    Holdings known_;  // with what was announced since
    std::size_t linesRead_ = 0;
    std::map<std::string, int> payments_, causes_;  // by the payment's name
    MessageSubscriptions messages_;
};

}  // namespace game
