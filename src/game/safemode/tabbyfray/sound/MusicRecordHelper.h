#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/tabbyfray/input/RhythmInput.h"

namespace game::tabbyfray {

struct tapData {
    int index = 0;  // from 1
    bool isLeft = false;
    float time = 0;  // of the music, in seconds with four decimals
    DESCRIBED(tapData, index, isLeft, time)
};
struct MySave {
    std::vector<tapData> datas;
    DESCRIBED(MySave, datas)
};

// For those who write levels: notes when they tap left and right to the music. Unused in the game.
class MusicRecordHelper final : public engine::Component {
public:
    const std::vector<tapData>& Taps() const { return _curLevelDatas; }
    DESCRIBED(MusicRecordHelper)

private:
    void OnFirstFrame() override;
    void OnDisabled() override;
    void Record(const RhythmAction& action);
    RhythmInput _input;
    int _curIndex = 1;
    std::vector<tapData> _curLevelDatas;
};

}  // namespace game::tabbyfray
