#include "game/safemode/tabbyfray/panels/Hearts.h"

#include "game/safemode/tabbyfray/hero/PlayerMgr.h"

namespace game::tabbyfray {

void Hearts::Build(engine::Entity& heart) {
    for (const auto& old : std::exchange(all_, {})) {
        if (old) engine::Destroy(*old);
    }
    for (int i = 1; i <= PlayerMgr::Instance().PlayerMaxHp(); ++i) {
        engine::Entity& copy = engine::Copy(heart, heart.Parent());
        copy.name = "ImgHp" + std::to_string(i);
        copy.SetActive(true);
        all_.emplace_back(copy);
    }
    heart.SetActive(false);
}
void Hearts::Show(int current) const {
    for (std::size_t i = 0; i < all_.size(); ++i) {
        if (all_[i]) all_[i]->SetActive(static_cast<int>(i) < current);
    }
}

}  // namespace game::tabbyfray
