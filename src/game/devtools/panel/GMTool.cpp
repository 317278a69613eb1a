#include "game/devtools/panel/GMTool.h"

#include "engine/base/PerRun.h"
#include "engine/input/Input.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/devtools/console/ConsoleWindow.h"
#include "game/devtools/console/GMCommand.h"
#include "game/liveops/popups/TestIngamePopup.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

constexpr double kQuickly = 0.5;  // between two taps on the upper edge
// The panel lies below the toasts. A message that comes while it is open must be seen, too.
constexpr int kAboveAll = 93, kBelowViews = 58;

engine::Ref<GMTool>& TheOne() {
    static engine::PerRun<engine::Ref<GMTool>> one;
    return *one;
}
SVView* TopView() {
    const SV_Root* views = SV_Root::Known();
    return !views ? nullptr : views->currentOverlayView ? views->currentOverlayView.Get() : views->top.Get();
}

}  // namespace

GMTool* GMTool::Instance() { return TheOne().Get(); }

// It belongs to no scene and no stack: those of the game end in the night arcade.
void GMTool::Show() {
    if (!Instance())
        engine::TheWorld().MakePersistent(
            engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/devtools/Panel")));
    Instance()->Open();
}

void GMTool::OnCreated() {
    TheOne() = *this;
    RegisterGMCommand();
    engine::TheFrameLoop().Add(engine::Phase::Input, {this, &GMTool::AnswerKeyBack});
}

// ---------------------------------------------------------------- shown or not
void GMTool::ShowGM(bool isShow) {
    if (isShow && !isShow_) behind_ = TopView();
    isShow_ = isShow;
    if (page_) std::exchange(page_, nullptr)->SetActive(false);
    objShowGM->SetActive(isShow);
}
void GMTool::Back() { ShowGM(false); }

void GMTool::ProcessGM() {
    if (!isUseGM) return;
    const double now = engine::TheClock().Real();
    const bool isQuick = now - lastTimePress_ < kQuickly;
    lastTimePress_ = now;
    timePress_ = isQuick ? timePress_ + 1 : 0;
    if (timePress_ < 2) return;
    lastTimePress_ = 0;
    Open();
}

// Before anybody else, in the game as in the night arcade: what lies below the panel must not leave with it.
void GMTool::AnswerKeyBack() {
    const SVView* over = TopView();
    const bool hasPage = page_ && page_->OwnActive();
    if (!engine::TheInput().Down(engine::kBackKey) || (!objShowGM->OwnActive() && !hasPage)) return;
    if (over && over != behind_.Get()) return;
    engine::TheInput().Consume(engine::kBackKey);
    if (hasPage) ClosePage();
    else Back();
}

void GMTool::OnFrame() {
    const SVView* over = TopView();
    const int order = over && over != behind_.Get() ? kBelowViews : kAboveAll;
    for (std::size_t i = 0; i < canvases.size(); ++i) canvases[i]->sortingOrder = order + static_cast<int>(i);
}

// ---------------------------------------------------------------- pages
void GMTool::ShowPage(const std::string& name) {
    engine::Entity* page = pages->Find(name);
    if (!page) {
        const auto source = engine::TheAssets().Load<engine::Template>("templates/devtools/" + name);
        if (!source) return;
        page = &engine::Copy(*source, pages.Get(), [&](engine::Entity& copy) {
            copy.name = name;
            copy.SetActive(false);
        });
    }
    if (page_) page_->SetActive(false);
    objShowGM->SetActive(false);
    page_ = *page;
    page->SetActive(true);
}
void GMTool::ClosePage() {
    if (page_) std::exchange(page_, nullptr)->SetActive(false);
    Open();
}
void GMTool::ShowTestIngamePopup() {
    ShowPage("TestIngamePopup");
    page_->Get<TestIngamePopup>()->Show();
}
void GMTool::ToogleShow() {
    Back();
    ConsoleWindow::Instance().ToogleShow(false);
}
void GMPage::Back() { GMTool::Instance()->ClosePage(); }

bool GMTool::ShowTab(const std::string& name) {
    const auto found = std::ranges::find_if(tabs, [&](const auto& tab) { return tab->Owner().name == name; });
    if (found == tabs.end()) return false;
    (*found)->Set(true);
    return true;
}

}  // namespace game
