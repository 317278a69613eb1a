#include "game/themes/backgrounds/SliceAnim.h"

#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"
#include "game/charts/NoteData.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameInfo.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/Singleton.h"
#include "game/player/GlobalService.h"
#include "game/themes/backgrounds/ScaleToFill.h"
#include "game/themes/loading/ThemeLoaders.h"

namespace game {
namespace {

constexpr float kFeverHaste = 0.65f;
constexpr engine::Vec2 kGrid{SliceAnim::kColumns, SliceAnim::kRows};
constexpr engine::Vec2 kFirstOrigin{4, 11.5f};  // column and row: the middle of the perfect line

engine::Vec2 CellOf(std::size_t slice) { return {slice % SliceAnim::kColumns, slice / SliceAnim::kColumns}; }

}  // namespace

void SliceAnim::OnCreated() {
    if (!groupSlice || !GetPhase(0)) return;
    const engine::Vec2 size = GetPhase(0)->Size();
    for (std::size_t i = 0; i < kRows * kColumns; ++i) {
        engine::Entity& object = engine::Create("Slice", groupSlice.Get());
        object.SetLocalPosition({((CellOf(i) + 0.5f) / kGrid - 0.5f) * size * engine::Vec2(1, -1), 0});
        auto& renderer = object.Add<engine::SpriteRenderer>();
        renderer.sortingOrder = mainSpr->sortingOrder + 1;
        slices_.push_back({renderer, glm::distance(CellOf(i), kFirstOrigin)});
    }
}

void SliceAnim::OnDestroyed() {
    for (const auto& [whole, pieces] : cut_) {
        for (const auto& piece : pieces) {
            if (piece) piece->Destroy();
        }
    }
}

void SliceAnim::Init() {
    phaseBkup = curPhase = -1;
    ease = ElasticEasing ? engine::Ease::OutElastic : engine::Ease::OutBack;
    ShowWhole(0);
    Owner().SetActive(true);
    if (groupSlice) {
        groupSlice->SetActive(ThemeAddressOf(GlobalService::Instance().actionPhaseThemes) ==
                              ThemeAddressOf(Singleton::GameInfo().DefaultTheme()));
    }
    if (scaleToFill) scaleToFill->Scale();
    RunPhase(0);
    bInitialized = true;
}

engine::Sprite* SliceAnim::GetPhase(int phase) const {
    if (listMainSpr.empty()) return nullptr;
    return listMainSpr[phase > 0 && phase < std::ssize(listMainSpr) ? static_cast<std::size_t>(phase) : 0].Get();
}

void SliceAnim::ShowWhole(int phase) const {
    if (phase >= 0 && phase < std::ssize(listMainSpr)) mainSpr->sprite = GetPhase(phase);
}

void SliceAnim::PutOnSlices(engine::Sprite* picture) {
    if (!picture || !picture->GetTexture()) return;
    auto& pieces = cut_[picture];
    const engine::Rect whole = picture->PixelRect();
    const engine::Vec2 size = engine::Vec2(whole.width, whole.height) / kGrid;
    for (std::size_t i = 0; i < slices_.size(); ++i) {
        if (pieces.size() == i) {
            const engine::Vec2 at = CellOf(i) * size;
            const engine::Rect part{whole.x + at.x, whole.Top() - at.y - size.y, size.x, size.y};
            pieces.emplace_back(engine::Sprite::Make(*picture->GetTexture(), part, picture->Facts()));
        }
        slices_[i].renderer->sprite = pieces[i];
    }
}

double SliceAnim::RunWave(engine::Sprite* picture, float haste) {
    for (engine::Tween& running : std::exchange(runningSequence, {})) running.Kill();
    PutOnSlices(picture);
    const double seconds = SquareAnimDuratrion * haste;
    double end = 0;
    for (const auto& [renderer, dis] : slices_) {
        renderer->color = {1, 1, 1, SquareScalingAnim ? 1.0f : 0.0f};
        renderer->Owner().SetLocalScale(engine::Vec3(SquareScalingAnim ? 0 : 1));
        engine::Tween comes = SquareScalingAnim ? engine::Tween(engine::ScaleTo(renderer->Owner(), 1, seconds))
                                                : engine::Tween(engine::FadeTo(*renderer, 1, seconds));
        const double start = (delay + dis / decay) * haste;
        runningSequence.push_back(comes.SetEase(ease).SetDelay(start));
        end = std::max(end, start + seconds);
    }
    return end;
}

void SliceAnim::Later(double seconds, std::function<void()> action) {
    runningSequence.push_back(engine::After(seconds, {*this, std::move(action)}).SetLife(*this));
}

void SliceAnim::RunPhase(int indexPhase) {
    if (AbtestController::Instance().GetOptionAb("AB_THEME_SELECTION") >= 0 || indexPhase == curPhase) return;
    phaseBkup = curPhase = indexPhase;
    ShowWhole(indexPhase - 1);
    RunWave(GetPhase(indexPhase), 1);
    Later(timeShowBgAgain, [this] { ShowWhole(curPhase); });
}

void SliceAnim::RunNewMood(int indexPhase) {
    ShowWhole(phaseBkup);
    GlobalService::Instance().bgIdxMoodChange = phaseBkup = curPhase = indexPhase;
    RunWave(GetPhase(indexPhase), 1);
    Later(timeShowBgAgain, [this] { ShowWhole(curPhase); });
}

void SliceAnim::RunBgFeverMode(bool inFever) {
    if (inFever) {
        ShowWhole(phaseBkup);
        if (groupSlice) groupSlice->SetActive(true);
    } else {
        mainSpr->sprite = feverBg;
    }
    Later(RunWave(inFever ? feverBg.Get() : GetPhase(phaseBkup), kFeverHaste), [this, inFever] {
        ShowWhole(std::max(phaseBkup, 0));
        if (!inFever && groupSlice) groupSlice->SetActive(false);
    });
}

void SliceAnim::ChangeBackgroundColor(engine::Color color) {
    if (phaseBkup != -1) PutOnSlices(GetPhase(std::exchange(phaseBkup, -1)));
    for (const Slice& slice : slices_) engine::ColorTo(*slice.renderer, color, timeChangeBg).SetEase(ease);
}

engine::Routine SliceAnim::DelayChangeBG(float t, int idx) {
    co_await engine::Seconds(t);
    ChangeBgMainSprite(idx);
}

void SliceAnim::ChangeBgMainSprite(int idx) {
    if (mapIndexForBg.empty()) return;
    phaseBkup = mapIndexForBg[std::min(static_cast<std::size_t>(std::max(idx, 0)), mapIndexForBg.size() - 1)];
    ShowWhole(phaseBkup);
    GlobalService::Instance().bgIdxMoodChange = phaseBkup;
}

void SliceAnim::CaclFakeDis(const TileBase& tile) {
    const float speed = GlobalService::Instance().speedChangeBG;
    const float step = std::max(0.05f, speed - speed * (GamePlayCore::Instance().CurrentScale() - 1));
    const engine::Vec3 place = Owner().ToLocal(tile.Position());
    const float row = std::clamp(std::floor(8 - place.y - 2.4f), 0.0f, kGrid.y);
    const float column = std::clamp(std::ceil(place.x + 4), 0.0f, kGrid.x);
    const bool isPair = tile.noteData && LaneChoice::IsDual(tile.noteData->type);
    const float other = isPair ? std::fmod(column + (tile.lane == 3 ? -5.0f : 5.0f), kGrid.x) : column;
    for (std::size_t i = 0; i < slices_.size(); ++i) {
        const engine::Vec2 cell = CellOf(i);
        slices_[i].dis =
            step * (std::abs(cell.y - row) + std::min(std::abs(column - cell.x), std::abs(other - cell.x)));
    }
}

}  // namespace game
