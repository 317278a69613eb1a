#pragma once
#include "engine/scene/Component.h"

namespace game {

struct ConfigSongDataItem;

// Lists the songs; a tap plays one.
class SongPicker : public engine::Component {
public:
    engine::Ref<engine::Entity> list, rowTemplate;  // a row has a StartCardUGUI and a button
    DESCRIBED(SongPicker, list, rowTemplate)

private:
    void OnFirstFrame() override;
    static void Play(const std::shared_ptr<ConfigSongDataItem>& song);
};

}  // namespace game
