#include "game/home/list/ScrollViewTabHome.h"

#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/home/HomeHelpers.h"
#include "game/home/list/FilterTab.h"
#include "game/home/widgets/layout/CanvasGroupController.h"
#include "game/ui/LocalizationData.h"

namespace game {

void ScrollViewTabHome::OnCreated() {
    if (!scrollRect) scrollRect = Owner().Get<engine::ScrollView>();
    messages_.Add(MessageBusType::ChangeTabCategory,
                  {*this, [this](const Message& message) {
                       if (Active()) OnClickFilterItemNameManual(message.data.Or<std::string>(""));
                   }});
    messages_.Add(MessageBusType::LanguageChanged, {*this, [this](const Message&) { RecalculateLayout(); }});
}

void ScrollViewTabHome::Init(const Tabs& tabs) {
    for (const Tab& tab : std::exchange(tabs_, {})) engine::Destroy(*tab.object);
    for (const auto& [key, label] : tabs) {
        engine::Entity& object = engine::Copy(*tabItemPrefab, &scrollContent->Owner());
        object.name = "Tab " + key;
        object.SetActive(true);
        object.Get<engine::Button>()->clicked +=
            {*this, [this, index = static_cast<int>(tabs_.size())] { OnClickFilterItem(index); }};
        tabs_.push_back({key, label, object});
    }
    RecalculateLayout();
    ShowIfSet(searchPanel, false);
}

int ScrollViewTabHome::GetIndexTab(std::string_view key) const {
    const auto found = std::ranges::find_if(tabs_, [&](const Tab& tab) { return engine::SameInAnyCase(tab.key, key); });
    return found == tabs_.end() ? -1 : static_cast<int>(found - tabs_.begin());
}

void ScrollViewTabHome::SetTabActiveByName(const std::string& key) {
    selectItemIndex = GetIndexTab(key);
    RefreshLayout();
}

void ScrollViewTabHome::OnClickFilterItem(int index) {
    if (index == selectItemIndex || index < 0 || index >= std::ssize(tabs_)) return;
    selectItemIndex = index;
    RefreshLayout();
    if (OnClickFilterItemCB) OnClickFilterItemCB(std::string(tabs_[index].key));
}

void ScrollViewTabHome::RecalculateLayout() {
    float x = 0;
    for (int index = 0; const Tab& tab : tabs_) {
        tab.object->Get<FilterTab>()->SetActive(index++ == selectItemIndex);
        engine::Label& text = *tab.object->Find("Text")->Get<engine::Label>();
        text.text = LocalizationData::Has(tab.label) ? LocalizationData::Get(tab.label)
                                                     : LocalizationData::Get("home.filter." + tab.label, tab.label);
        engine::RectBox& box = engine::RectBox::Need(*tab.object);
        box.SetWidth(text.Measure().x * TAB_WIDTH_MULTIPLIER + horizontalPadding);
        box.SetAnchoredPosition({x, box.AnchoredPosition().y});
        x += box.Width() + spacing;
    }
    scrollContent->SetWidth(x);
}

void ScrollViewTabHome::RefreshLayout() {
    RecalculateLayout();
    centring_.End();
    centring_ = StartStep(CentreSelected());
}

engine::Routine ScrollViewTabHome::CentreSelected() {
    const engine::Ref<engine::RectBox> viewport = engine::RectBox::Need(scrollRect->Owner());
    while (viewport->Width() <= 0) co_await engine::NextFrame();
    float target = 0;
    if (selectItemIndex >= 0 && selectItemIndex < std::ssize(tabs_)) {
        const engine::RectBox& tab = engine::RectBox::Need(*tabs_[selectItemIndex].object);
        const float room = std::max(scrollContent->Width() - viewport->Width(), 0.f);
        target = std::clamp(tab.AnchoredPosition().x + (tab.Width() - viewport->Width()) / 2, 0.f, room);
    }
    scrollRect->GlideTo({target, 0}, 0.5);
}

void ScrollViewTabHome::ApplyHeight() const {
    engine::RectBox& strip = engine::RectBox::Need(Owner());
    if (_scrollViewSongs)
        RectTransformExtensionsOffset::SetTop(*_scrollViewSongs,
                                              Height - strip.Height() - _scrollViewSongs->OffsetMax().y);
    strip.SetHeight(Height);
}

}  // namespace game
