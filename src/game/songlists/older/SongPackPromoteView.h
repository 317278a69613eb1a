#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/songlists/older/SongPack.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class SongCover;

// A panel that offers one pack, until it is bought.
class SongPackPromoteView : public engine::Component {
public:
    engine::Ref<engine::Label> title, description, price;
    engine::Ref<engine::Entity> btnDiamond;
    engine::Ref<SongCover> icon;

    void Init(SongPack::Pack pack);
    void OnBG_Click();
    void buyPackWithDiamond();
    DESCRIBED(SongPackPromoteView, title, description, price, btnDiamond, icon, OnBG_Click, buyPackWithDiamond)

private:
    SongPack::Pack dataPack_;
};

}  // namespace game
