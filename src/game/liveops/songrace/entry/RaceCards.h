#pragma once
#include "game/kit/container/Container.h"
#include "game/liveops/songrace/ISongRaceManager.h"
#include "game/liveops/songrace/entry/SongRaceBanner.h"
#include "game/liveops/songrace/entry/SongRaceProgressBanner.h"
#include "game/songlists/list/ScrollerController.h"

namespace game {

// The kind of card that belongs into a song list now; Empty for none.
inline TypeCell RaceCardKind(const ISongRaceManager* race) {
    if (!race || !race->CanShowBanner()) return TypeCell::Empty;
    return race->IsDuringEvent() ? TypeCell::SongRaceProgressBanner : TypeCell::SongRaceBanner;
}

// Adds the race's two cards to the kinds of rows that a list can show. Without the feature the scope has none.
inline void AddRaceCards(ScrollerController& list, Container& scope) {
    const auto add = [&](TypeCell kind, const CellView* card) {
        if (card) list.AddCellView(kind, {card->Owner(), engine::RectBox::Need(card->Owner()).Height(), 0});
    };
    add(TypeCell::SongRaceBanner, scope.TryResolve<SongRaceBanner>());
    add(TypeCell::SongRaceProgressBanner, scope.TryResolve<SongRaceProgressBanner>());
}

}  // namespace game
