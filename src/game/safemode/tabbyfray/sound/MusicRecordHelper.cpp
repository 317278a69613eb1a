#include "game/safemode/tabbyfray/sound/MusicRecordHelper.h"

#include "engine/base/math/Numbers.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"

namespace game::tabbyfray {

void MusicRecordHelper::OnFirstFrame() {
    _curIndex = 1;
    InputActionExtensions::RegisterCallback(_input.RhythmSystem, {this, &MusicRecordHelper::Record});
}
void MusicRecordHelper::OnDisabled() {
    InputActionExtensions::UnregisterCallback(_input.RhythmSystem, {this, &MusicRecordHelper::Record});
}
void MusicRecordHelper::Record(const RhythmAction& action) {
    const float x = action.ReadValue().x;
    if (x == 0) return;
    const double time = engine::RoundToEven(MusicMgr::Instance().GetCurMusicTime(), 4);
    _curLevelDatas.push_back({_curIndex++, x < 0, static_cast<float>(time)});
}

}  // namespace game::tabbyfray
