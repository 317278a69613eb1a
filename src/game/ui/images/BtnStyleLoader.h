#pragma once
#include "game/ui/images/Button_BGStyle.h"

namespace game {

// Gives a button the look of a style.
class BtnStyleLoader : public engine::Component {
public:
    BtnReference btnReference;

    void SetId(std::string id);
    void Refresh();
    void FindText(const engine::Entity& below);  // unless it has one
    DESCRIBED(BtnStyleLoader, _id, btnReference, SetId, Refresh)

private:
    void OnFirstFrame() override { Refresh(); }
    std::string _id;
};

}  // namespace game
