/*
 * Holds a button's style id and has the shared Button_BGStyle table paint the button when the id
 * is set and on the first frame.
 */
#include "game/ui/images/BtnStyleLoader.h"

#include "engine/ui/Label.h"

namespace game {

void BtnStyleLoader::SetId(std::string id) {
    _id = std::move(id);
    Refresh();
}

void BtnStyleLoader::Refresh() {
    if (_id.empty()) return;
    if (const Button_BGStyle* table = Button_BGStyle::Api()) table->ApplyStyle(btnReference, _id);
}

void BtnStyleLoader::FindText(const engine::Entity& below) {
    for (const engine::Entity* child : below.Children()) {
        // The first child whose search finds a label wins, hidden labels included.
        if (!btnReference.txt) btnReference.txt = child->GetBelow<engine::Label>(engine::Inactive::Include);
    }
}

}  // namespace game
