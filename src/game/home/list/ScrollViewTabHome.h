#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class RectBox;
class ScrollView;
}  // namespace engine

namespace game {

// A strip of tabs that scrolls sideways and keeps the chosen one near its middle (templates/home/TabStrip). Keys are
// compared in any case. The message ChangeTabCategory chooses a tab by its key.
class ScrollViewTabHome : public engine::Component {
public:
    // Labels by key. A label is a text's key, the end of one, or the text itself.
    using Tabs = engine::OrderedMap<std::string, std::string>;
    static constexpr float TAB_WIDTH_MULTIPLIER = 1.18f;

    engine::Delegate<void(const std::string&)> OnClickFilterItemCB;  // the key
    int selectItemIndex = 0;
    engine::Ref<engine::ScrollView> scrollRect;  // none: the one on this object
    engine::Ref<engine::Entity> tabItemPrefab;   // a Button and a FilterTab, with a child "Text"
    engine::Ref<engine::Entity> searchPanel;     // hidden when the tabs change
    float horizontalPadding = 40, spacing = 10;
    engine::Ref<engine::RectBox> scrollContent;
    float Height = 0;                               // for ApplyHeight
    engine::Ref<engine::RectBox> _scrollViewSongs;  // lies below the strip

    void Init(const Tabs& tabs);
    void SetTabActiveByName(const std::string& key);  // without calling back
    void OnClickFilterItem(int index);
    void OnClickFilterItemNameManual(std::string key) { OnClickFilterItem(GetIndexTab(key)); }
    int GetIndexTab(std::string_view key) const;  // -1: none
    void RefreshLayout();
    void RecalculateLayout();
    void ApplyHeight() const;

    DESCRIBED(ScrollViewTabHome, scrollRect, tabItemPrefab, searchPanel, horizontalPadding, spacing, scrollContent,
              Height, _scrollViewSongs, OnClickFilterItemNameManual, ApplyHeight)

private:
    struct Tab {
        std::string key, label;
        engine::Ref<engine::Entity> object;
    };
    void OnCreated() override;
    engine::Routine CentreSelected();

    std::vector<Tab> tabs_;
    engine::Started centring_;
    MessageSubscriptions messages_;
};

}  // namespace game
