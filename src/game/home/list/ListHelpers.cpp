#include "game/home/list/ListHelpers.h"

#include "engine/base/text/Text.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/layout/Layouts.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/list/ScrollerController.h"

namespace game {

void HomeListHeader::OnLateFrame() {
    ScrollerController* list = Owner().GetAbove<ScrollerController>();
    const engine::RectBox& box = engine::RectBox::Need(Owner());
    const float height = engine::TheLayouts().WishOf(box, 1).preferred;
    if (list && list->GetCellInfo(TypeCell::Header)->collapsedSize != height)
        list->UpdateHeaderSize({box.Width(), height});
}

float BackToTopController::Down() const { return scrollRect->Part().y; }

void BackToTopController::OnFirstFrame() {
    backToTopButton->SetActive(false);
    scrollRect->moved += {*this, [this](engine::Vec2) {
                              if (Down() < 0.01f) backToTopButton->SetActive(false);
                          }};
}

void BackToTopController::OnEndDrag(const engine::PointerEvent&) {
    if (Down() > beginDragPosition) backToTopButton->SetActive(false);
    else if (Down() > 0.1f) backToTopButton->SetActive(true);
}

void BackToTopController::OnBackToTop() {
    backToTopButton->SetActive(false);
    scrollRect->GlideTo(engine::Vec2(0), scrollToTopDuration, engine::Ease::Linear);
}

void MenuSearchItem::OnSearchClick() const {
    MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::DISCOVERY});
}
void MoreSongUGUI::OnClickMoreSong() const {
    MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::DISCOVERY});
}

engine::Color LabelConfig::GetLabelColor(const std::string& label) {
    struct Colors {
        Colors() {
            for (const std::string& entry : ConfigManager::Instance().GameConfigsFrb().songLabelConfig) {
                const auto parts = engine::Split(entry, ":");
                try {
                    if (parts.size() >= 2) byLabel[parts[0]] = engine::Color::FromHex(parts[1]);
                } catch (const std::exception&) { byLabel.erase(parts[0]); }
            }
            byLabel.try_emplace("default", engine::Color::FromHex("#2B85D1"));
        }
        std::map<std::string, engine::Color> byLabel;
    };
    static engine::PerRun<Colors> colors;
    return colors->byLabel.at(colors->byLabel.contains(label) ? label : "default");
}

}  // namespace game
