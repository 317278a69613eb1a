#include "game/songlists/daily/SOTDBanner.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/songlists/SongCover.h"
#include "game/songs/SongTitle.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

void SOTDBanner::SetSong(const SongPtr& song) {
    title->text = Format(LocalizationData::Get("sotdbanner.title"), TitleOf(*song));
    cover->Show(song->coverUrl, song);
}

void SOTDBanner::SetPressAction(const Delegate<void()>& action) {
    pressed_.Clear();
    pressed_ += action;
}

}  // namespace game
