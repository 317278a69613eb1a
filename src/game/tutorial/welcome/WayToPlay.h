#pragma once
#include "engine/scene/Component.h"
#include "game/songs/ConfigSongDataItem.h"

// What the screens share that stand between a first start and the first song.
namespace game {

struct TutorialFlowConfig;

// The way from a press on "play" to the song, and its steps in the funnel of new players.
class WayToPlay {
public:
    enum class Reports : bool { NewPlayers, Everybody };
    WayToPlay(const char* from, Reports reports) : from_(from), reports_(reports) {}

    static TutorialFlowConfig Flow();
    static SongList Songs(bool toLearnWith);
    static SongPtr FirstSong(bool toLearnWith = false);
    static void Welcome();
    static void Open(const SongPtr& song, std::string theme = "");

    void Log(const char* step) const;
    void Press(const engine::Component& owner, std::function<void()> play);  // only the first one counts
    void Arrive() const;

private:
    const char* from_;
    Reports reports_;
    bool canPlay_ = true;
};

}  // namespace game
