/*
 * Refreshes a song row after its base classes, then adds the premium title colour, the effect and
 * the lock. A song is premium here only in the ALL category and when its type is not LEVEL.
 */
#include "game/songlists/older/SongItemViewB.h"

#include "engine/ui/Label.h"
#include "game/songlists/older/SongItemView.h"
#include "game/songlists/older/SongItemViewFillter.h"
#include "game/songlists/older/parts/InstrumentIcon.h"
#include "game/songs/SongTypes.h"

namespace game {

using namespace engine;

void SongItemViewB::RefreshItemView() {
    SongItemViewFillter::RefreshItemView();
    if (!Model()) return;
    const bool isPremium =
        currentSongListTabCategory == SongListTabCategory::ALL && Model()->Types_S() != SongTypes::LEVEL;
    // Both colours replace the whole value, so the label's alpha is saved and put back.
    const float alpha = lbSongTitle->color.a;
    lbSongTitle->color = isPremium ? premiumColor : Color{1, 1, 1, 1};
    lbSongTitle->color.a = alpha;
    // Repeats the base class's Show, now with the premium and lock states it passed as false.
    if (iconCategory->Owner().OwnActive()) iconCategory->Show(Model()->Category, isPremium, IsLock());
    if (effectPremium) effectPremium->SetActive(isPremium);
    spritelock->SetActive(IsLock());
}

}  // namespace game
