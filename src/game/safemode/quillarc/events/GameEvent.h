#pragma once
#include "engine/base/types/Type.h"
#include "game/safemode/kit/effects/LaneShooterNotes.h"

namespace game::quillarc {

using safemode::TypeBlock;

enum class GameEvent : int {
    OnGameStart = 0,
    OnGameOver = 1,
    LoadSongComplete = 2,  // SongDataRef
    NotePrepare = 3,       // notes use channels of their own
    NoteTrigger = 4,
    PlaySong = 5,              // SongInfoRef
    LoadSongListComplete = 6,  // SongList
    OnEndGame = 7,             // ResultData
    InitSceneComplete = 8,
};
DESCRIBED_ENUM(GameEvent, OnGameStart, OnGameOver, LoadSongComplete, NotePrepare, NoteTrigger, PlaySong,
               LoadSongListComplete, OnEndGame, InitSceneComplete)

enum class TypeTap : int { Miss = 0, Perfect = 1, Good = 2 };
DESCRIBED_ENUM(TypeTap, Miss, Perfect, Good)

// A hit on a block. Each block has one record and uses it for every hit.
struct CollisionEvent {
    int lane = 0, indexRow = 0;
    TypeTap typeTap = TypeTap::Miss;
    TypeBlock typeBlock = TypeBlock::Red;
};

struct TapEvent {  // a tap button was tapped or missed
    int laneTap = 0;
    TypeTap typeTap = TypeTap::Miss;
};

}  // namespace game::quillarc
