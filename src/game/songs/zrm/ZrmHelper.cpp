#include "game/songs/zrm/ZrmHelper.h"

#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"

namespace game {

ZrmHelper::ZrmHelper()
    : UseKwd(engine::ThePreferences().Int("PREF_USE_KWD") == 1),
      CurrentSongImgSlotId(UseKwd ? engine::TheSettings().Text("content.slots.song_image_kwd") : ""),
      BGM_SlotID_Test(engine::TheSettings().Text("content.slots.music_test")),
      LEVELDATA_SlotID_Test(engine::TheSettings().Text("content.slots.chart_test")) {}

}  // namespace game
