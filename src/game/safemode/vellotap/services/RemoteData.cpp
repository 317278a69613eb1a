#include "game/safemode/vellotap/services/RemoteData.h"

#include "engine/files/Settings.h"

namespace game::vellotap {

RemoteData::RemoteData() : urlTSV(engine::TheSettings().Text("vellotap.song_sheet")) {}

}  // namespace game::vellotap
