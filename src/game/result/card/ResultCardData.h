#pragma once
// The contract between a screen that processes a result and the card that shows it.
#include "engine/base/events/Delegate.h"

namespace engine {
class Sprite;
}

namespace game {

struct PlaySettlement;

struct ResultCardStats {
    int Score = 0, Star = 0, Crown = 0, PerfectCount = 0, MaxStreakCount = 0;
    float Accuracy = 0;  // percent
    int NoteTappedCount = 0;
    int Coins = 0;
    bool IsNewBest = false, IsBestOfToday = false;
};

struct SongResultCardData {
    ResultCardStats SongResultStats;
    std::string CoverUrl, SongName, DifficultyTag, ArtistName;
    engine::Ref<engine::Sprite> BuiltInCover;  // shown until the cover at CoverUrl has been loaded

    static SongResultCardData OfPlay(const PlaySettlement& play);  // of the current song
};
using ISongResultCardData = SongResultCardData;

class ISongResultCardAdapter {
public:
    virtual ~ISongResultCardAdapter() = default;
    virtual void SetupCardData(const ISongResultCardData& data) = 0;
    virtual void PlayCardAnimation() = 0;  // further calls do nothing
    engine::Delegate<void()> OnCardAnimationComplete;
};

}  // namespace game
