#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class PromoteNotify;

// On the album button: the count of a PromoteNotify, or a "new" tag until the button is first tapped.
class SongPackPromoted : public engine::Component {
public:
    static constexpr const char* CACHE_SHOW_NOTIFY_ALBUM = "CACHE_SHOW_NOTIFY_ALBUM";
    engine::Ref<PromoteNotify> promoteNotify;
    engine::Ref<engine::Label> lbCount;
    engine::Ref<engine::Entity> newTagObj, notiObj;

    void OffNewLbl() const;
    void OnAlbumClick() const;
    void ChangedNotify(int songCanPlay) const;
    DESCRIBED(SongPackPromoted, promoteNotify, lbCount, newTagObj, notiObj, OnAlbumClick)

private:
    void OnCreated() override;
    void OnEnabled() override { OffNewLbl(); }
};

}  // namespace game
