#include "engine/input/Pointer.h"
#include "engine/input/Pointers.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/widgets/Button.h"
#include "game/kit/logging/LogV2.h"
#include "game/tiles/start/TileStart.h"
#include "game/tutorial/mechanics/AdvanceTutorial.h"
#include "game/ui/parts/Pager.h"
#include "game/ui/views/SVView.h"

namespace game {

using namespace engine;

// A page for each mechanic, with its moving demonstration. It is made anew each time.
class AdvanceTutorialPopup : public SVView, public IPointerClick {
public:
    Ref<AdvanceTutorialConfig> _config;
    Ref<Pager> _pager;
    Ref<Entity> _pages, _shrinking;
    std::vector<Ref<Entity>> _hiddenWhileShrinking;
    Ref<Button> _left, _right;

    void OnSet(const Any& given) override {
        if (const auto* known = given.Find<AdvanceTutorialPopupData>()) data_ = *known;
        else LogV2::LogWarning("[AdvanceTutorialPopup] Invalid data type: expected AdvanceTutorialPopupData");
        for (const MusicTut mechanic : _config->GetTutorialsByAnimation(data_.KeysType)) {
            const Ref<Template> page = TheAssets().Load<Template>(_config->PageOf(mechanic));
            Copy(*page, _pages.Get()).SetActive(true);
            TheAssets().Release(*page);  // its pictures go with the popup
        }
        for (Button* arrow : {_left.Get(), _right.Get()}) arrow->Owner().SetActive(_pages->ChildCount() > 1);
    }
    void OnAfterShow() override {
        SVView::OnAfterShow();
        if (_pages->ChildCount() == 0) OnClose();
    }
    void OnClickLeft() const { _pager->TurnTo(std::max(0, _pager->Page() - 1)); }
    void OnClickRight() const { _pager->TurnTo(std::min(_pager->Count() - 1, _pager->Page() + 1)); }
    // Pages that were not seen yet come first: they count as taught.
    void OnClickGotIt() {
        if (_pager->Page() + 1 < _pager->Count()) OnClickRight();
        else OnClickSkip();
    }
    void OnClickSkip() {
        constexpr double kShrink = 0.35;  // seconds
        if (!data_.IsActionPhase) return OnClose();
        if (std::exchange(isMinimizing_, true)) return;
        for (const Ref<Entity>& part : _hiddenWhileShrinking) part->SetActive(false);
        Sequence shrink;
        shrink.Append(ScaleTo(*_shrinking, 0.0f, kShrink).SetEase(Ease::InCubic));
        if (data_.TargetScreenPoint) {
            const Vec3 button(Canvas::PointOn(*_shrinking->Parent(), *data_.TargetScreenPoint), 0);
            shrink.Join(MoveLocalTo(*_shrinking, button, kShrink).SetEase(Ease::InCubic));
        }
        shrink.Call({this, &AdvanceTutorialPopup::OnClose}).SetTarget(*this);
    }
    // The start tile can be seen behind the pages: who taps it wants to play, not to close them first.
    void OnPointerClick(const PointerEvent& event) override {
        for (const PointerHit& hit : ThePointers().HitsAt(event.current.screen)) {
            if (auto* tile = hit.object->GetAbove<TileStart>()) start_ = tile;
        }
        if (start_) OnClose();
    }
    void OnKeyBack() override { OnClickSkip(); }
    void OnClose() override {
        SVView::OnClose();
        TellClosed();
    }
    void OnAfterHide() override {
        TellClosed();  // also when all popups are sent away
        if (const Ref<TileStart> start = std::exchange(start_, nullptr)) start->OnPointerClick({});
    }
    DESCRIBED(AdvanceTutorialPopup, _config, _pager, _pages, _shrinking, _hiddenWhileShrinking, _left, _right,
              OnClickLeft, OnClickRight, OnClickGotIt, OnClickSkip)

private:
    void OnFrame() override {
        _left->SetInteractable(_pager->Page() > 0);
        _right->SetInteractable(_pager->Page() + 1 < _pager->Count());
    }
    void TellClosed() {
        if (const auto onClose = std::exchange(data_.OnClose, {})) onClose();
    }

    AdvanceTutorialPopupData data_;
    bool isMinimizing_ = false;
    Ref<TileStart> start_;  // the start tile that was tapped behind the pages
};

}  // namespace game
