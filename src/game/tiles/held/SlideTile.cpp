#include "game/tiles/held/SlideTile.h"

#include "engine/base/math/Numbers.h"
#include "engine/draw/Camera.h"
#include "engine/draw/LineRenderer.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"
#include "engine/space/PolygonCollider.h"
#include "game/charts/ChartSession.h"
#include "game/config/app/GameConfigManager.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/BonusScoreInLongTile.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/themes/core/CreativeThemeChangeEventData.h"
#include "game/tiles/held/SlideTileRenderer.h"
#include "game/tiles/themed/MoodIcons.h"
#include "game/ui/TovHelpers.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {
namespace {

constexpr float kLeastStep = 0.1f;  // of the finger
constexpr float kAsGoodAsDone = 0.005f;
constexpr float kUnderFinger = 20;  // pixels of the ribbon that are still seen below it
constexpr float kMarkerAhead = 1;
constexpr float kBehindOthers = 0.1f;
constexpr float kFilledFrom = 0.99f;

}  // namespace

void SlideTile::OnCreated() {
    TileBase::OnCreated();
    TakeConfig(TileConfig::Current());
    tileRenderer->OnBuildCompleted += {this, &SlideTile::OnRibbonBuilt};
    if (!Singleton::GameConfigManager().IsDevMode()) return;
    MessageBus::Instance().Subscribe(MessageBusType::CreativeThemeChange, {this, &SlideTile::OnCreativeThemeChange});
}

void SlideTile::OnCreativeThemeChange(const Message& message) {
    const auto* look = message.data.Find<CreativeThemeChangeEventData>();
    if (look && !look->sliderTileColor.empty())
        tileRenderer->lineMesh.pointColors = ReadHtmlColors(look->sliderTileColor);
}

void SlideTile::ChangeBgMainSprite(int mood) const {
    if (moodIcons) moodIcons->ChangeBgMainSprite(mood);
}

void SlideTile::TakeConfig(const TileConfig& config) {
    modOffsetX = config.sliderOffsetX;
    modOffsetY = config.sliderOffsetY;
    modPercentY = 1 - config.sliderPercentY;
    distanFillNoteWithTouch = config.sliderFill;
    scaleWidth = config.tileSlideWidth;
    TrySetGameObjectActive(line, config.showLine);
    const TileConfigItem* look = config.enable ? config.GetSliderConfig() : nullptr;
    if (!look) return;
    tileRenderer->lineMesh.pointColors = look->Colors();
    tileRenderer->lineMesh.repeat = look->repeat;
    if (holdRenderer) holdRenderer->lineMesh.pointColors = {look->HoldColor()};
}

void SlideTile::Setup(const NotePtr& note, const Place& place) {
    TileBase::Setup(note, place);
    Owner().SetPosition({startX, startY, Position().z});
    SetSize(place.sizeX, place.sizeY);
    const float stretched = (place.manualContentSpeed - 1) * kShortHeight;
    contentSize.y = note->durationScaleApplied * cameraSpeed / currentScale - stretched;

    if (scoreBonus) scoreBonus->ResetMe(true);
    following_ = hasExited_ = false;
    finger_.Lift();
    progress_ = currentProgressSpeed = 0;
    nextMarker_ = 0;
    for (const auto& arrow : arrows) SetActiveIfNotNull(arrow, false);
    for (const auto& marker : particles) marker->Stop();
    HideHoldEffect();
    polygonCollider2D->SetEnabled(false);
    tileRenderer->EndWipe();
    ShowGuide(true);

    if (!reshaped_) segmentLanes_ = note->segmentLane.value_or(std::vector<int>());
    SetLane(lane);
}

// --- its way

void SlideTile::SetSegmentLanes(std::vector<int> lanes) {
    segmentLanes_ = std::move(lanes);
    reshaped_ = true;
}

void SlideTile::UpdateLanePos(int newLane, float x) {
    TileBase::UpdateLanePos(newLane, x);
    SetLane(newLane);
}

void SlideTile::SetNewLength(float length) {
    contentSize.y = length;
    SetLane(lane);
}

// It stands in the first lane, wherever its ribbon begins.
void SlideTile::SetLane(int newLane) {
    lane = newLane;
    if (segmentLanes_.empty() || !noteData || tileSizeX <= 0) return;
    TovHelpers::SetX(Owner(), GamePlayCore::Instance().GetXByLane(0));
    const std::vector<Vec3> path = FindPath();
    if (sprite) {
        const float middle = tileSizeY / 2;
        sprite->Owner().SetLocalPosition({LineMesh::XAt(path, middle).value_or(path[0].x), middle, 0});
    }
    const auto lay = [&](SlideTileRenderer& ribbon, float part, bool filled) {
        ribbon.InitWithPoints(path, {tileSizeX, contentSize.y * part});
        ribbon.scaleWidth = scaleWidth;
        ribbon.Build(filled);
    };
    lay(*tileRenderer, 1, false);
    if (holdRenderer) lay(*holdRenderer, progress_, progress_ >= kFilledFrom);
}

std::vector<engine::Vec3> SlideTile::FindPath() const {
    const std::vector<int> ticks = noteData->segmentMidi.value_or(std::vector<int>());
    const std::vector<float> seconds = noteData->segmentDurationScaled.value_or(std::vector<float>());
    const std::size_t count = std::min({segmentLanes_.size(), ticks.size(), seconds.size()});
    const float edge = std::max(0.0f, tileSizeX / 2 * (scaleWidth - 1));
    const auto xOf = [&](int one) { return edge + tileSizeX * static_cast<float>(one); };

    std::vector<Vec3> path{{xOf(lane), 0, 0}};
    int previous = lane;
    float height = 0;
    for (std::size_t i = 0; i < count; ++i) {
        const int next = segmentLanes_[i];
        float x = xOf(next);
        // What is too short for a whole lane goes half the way, but never off the field.
        if (static_cast<float>(ticks[i]) < ChartFacts::Latest().TickPerTile) {
            x = std::max(edge, x + (next < previous ? tileSizeX / 2 : -tileSizeX / 2));
        }
        height += cameraSpeed * seconds[i] / currentScale;
        path.push_back({x, height, 0});
        previous = next;
    }
    return path;
}

float SlideTile::GetPosXByY(float y) const {
    const engine::Entity& ribbon = tileRenderer->Owner();
    const auto x = LineMesh::XAt(tileRenderer->lineMesh.points, ribbon.Parent()->ToLocal({0, y, 0}).y);
    return x ? ribbon.Parent()->ToWorld({*x, 0, 0}).x : startX;
}

float SlideTile::GetPosXofTail() const { return tileRenderer->lineMesh.endPosition.x; }

void SlideTile::OnRibbonBuilt() {
    UpdateTouchArea();
    UpdateGuide();
}

// All around the ribbon, up its right edge and down its left one. It is wider where the way bends outwards.
void SlideTile::UpdateTouchArea() {
    const std::vector<Vec3>& corners = tileRenderer->Vertices();
    if (corners.size() < 4) return;
    const float besides = tileSizeX * modOffsetX, beyond = tileSizeX * modOffsetY;
    std::vector<Vec2> outline;
    const auto bend = [&](Vec3 at, Vec3 below, float side) {
        if (modPercentY <= 0 || (below.x - at.x) * side <= 0) return;
        outline.push_back({below.x + side * besides, at.y - (at.y - below.y) * modPercentY});
    };
    const std::size_t last = corners.size() - 1;
    for (std::size_t i = 1; i <= last; i += 2) {
        const float x = corners[i].x + besides, y = corners[i].y;
        if (i == 1) outline.push_back({x, y - beyond});
        else bend(corners[i], corners[i - 2], 1);
        outline.push_back({x, y});
        if (i == last) outline.push_back({x, y + beyond});
    }
    for (std::size_t i = last - 1;; i -= 2) {
        const float x = corners[i].x - besides, y = corners[i].y;
        if (i == last - 1) outline.push_back({x, y + beyond});
        outline.push_back({x, y});
        if (i == 0) {
            outline.push_back({x, y - beyond});
            break;
        }
        bend(corners[i], corners[i - 2], -1);
    }
    polygonCollider2D->SetPoints(outline);
    polygonCollider2D->SetEnabled(true);
    if (line && line->Owner().Active()) {
        line->points.clear();
        for (const Vec2 corner : outline) line->points.emplace_back(corner, 0);
    }
}

void SlideTile::UpdateGuide() const {
    const std::vector<Vec3>& guide = tileRenderer->lineMesh.limitedPoints;
    if (lineRenderer) lineRenderer->points = guide;
    SetActiveIfNotNull(firstArrow, guide.size() > 1 && !hasExited_);
    if (!firstArrow || guide.size() < 2) return;
    const Vec3 way = guide[1] - guide[0];
    firstArrow->SetLocalPosition(guide[0] + offsetFirstArrow);
    firstArrow->SetLocalRotation(engine::FromEuler({0, 0, glm::degrees(std::atan2(way.y, way.x)) - 90}));
}

void SlideTile::ShowGuide(bool on) const {
    TrySetGameObjectActive(lineRenderer, on);
    SetActiveIfNotNull(firstArrow, on);
    if (sprite) sprite->SetEnabled(on);
}

// --- held

void SlideTile::OnPointerDown(const engine::PointerEvent& event) {
    GamePlayCore& core = GamePlayCore::Instance();
    if (isHit && core.IsPausedByInterupt()) core.UnPauseInterup();
    if (!hasExited_) TileBase::OnPointerDown(event);
}

void SlideTile::OnHit(const engine::PointerEvent& event) {
    if (!isHit && !GamePlayCore::Instance().isEnded) Hit(event.press.world);
}

// Only its head can be hit.
void SlideTile::Hit(Vec3 worldPosition) {
    if (isShieldHit) return;
    isEntered = true;
    _positionOnHit = Position();
    const bool isNext = !checkHitTileCustomLogic || checkHitTileCustomLogic->ShoudBeCountAsHit(*this, worldPosition);
    isHit = isNext && worldPosition.y < Position().y + tileSizeY;
    if (!isHit) return;
    DoHitEffect(worldPosition);
    OnTileHit_PointerDown(*this, worldPosition);
}

void SlideTile::DoHitEffect(Vec3 worldPosition) {
    // Its touch area reaches over the lanes beside it, and must not take the taps that are meant for tiles there.
    Owner().SetPosition({Position().x, Position().y, kBehindOthers});
    finger_.Press(worldPosition);
    hitHeight_ = CurrentCamera()->WorldToScreen(worldPosition).y;
    lastPlace_ = worldPosition;
    following_ = true;
    if (sprite) sprite->SetEnabled(false);
    if (holdEffect) {
        holdEffect->Stop();
        TrySetGameObjectActive(holdEffect, true);
    }
    tileRenderer->WipeBelow(hitHeight_ - kUnderFinger);
}

void SlideTile::OnFrame() {
    if (following_) Follow();
}

// The ribbon shrinks from below onto the finger.
void SlideTile::Follow() {
    const float height = finger_.Place().y;
    const Vec3 onRibbon{GetPosXByY(height), height, 0};
    if (height < GetYTop()) tileRenderer->ShrinkOnto(Vec3(Vec2(onRibbon - Position()), 0));

    const float filled = height + distanFillNoteWithTouch;
    const float part = contentSize.y > 0 ? std::clamp((filled - Position().y) / contentSize.y, 0.0f, 1.0f) : 1;
    UpdateProgress(part);
    if (nextMarker_ < std::min(arrows.size(), particles.size()) &&
        filled >= arrows[nextMarker_]->Position().y - kMarkerAhead) {
        particles[nextMarker_++]->Play();
    }
    if (part >= 1 - kAsGoodAsDone) CompleteTile();
}

void SlideTile::UpdateProgress(float part) {
    const auto rounded = static_cast<float>(engine::RoundToEven(part, 3));
    if (rounded <= progress_) return;
    progress_ = rounded;
    if (!holdEffect) return;
    const float y = CurrentCamera()->ScreenToWorld({0, hitHeight_, 0}).y;
    holdEffect->Owner().SetPosition({GetPosXByY(finger_.Place().y), y, 0});
    holdEffect->Play();
}

void SlideTile::OnDrag(const engine::PointerEvent& event) {
    if (!following_) return;
    finger_.MoveTo(event.current.screen);
    const Vec3 place = finger_.Place();
    if (glm::distance(place, lastPlace_) < kLeastStep) return;
    currentProgressSpeed = std::min(glm::distance(place, lastPlace_), 10.0f);
    lastPlace_ = place;
    OnTileDrag_Event(event);
}

void SlideTile::OnLift(const engine::PointerEvent& event) {
    TileBase::OnLift(event);
    CompleteTile();
}

void SlideTile::OnLeave(const engine::PointerEvent& event) {
    TileBase::OnLeave(event);
    CompleteTile();
}

void SlideTile::CompleteTile() {
    if (!following_) return;
    EndHitEffect();
    TrySetGameObjectActive(holdRenderer, false);
    ShowGuide(false);
    if (scoreBonus) bonus = scoreBonus->AddAndShowScore(*this);
    OnTileHit_Completed(*this);
}

void SlideTile::EndHitEffect() {
    following_ = false;
    hasExited_ = true;
    finger_.Lift();
    HideHoldEffect();
    tileRenderer->LetGo();
}

void SlideTile::HideHoldEffect() const {
    if (holdEffect) holdEffect->Stop();
    TrySetGameObjectActive(holdEffect, false);
}

void SlideTile::OnUnused() {
    following_ = reshaped_ = false;
    ShowGuide(false);
    TrySetGameObjectActive(tileRenderer, false);
    TrySetGameObjectActive(holdRenderer, false);
    HideHoldEffect();
}

}  // namespace game
