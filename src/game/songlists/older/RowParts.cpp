#include "game/songlists/older/RowParts.h"

#include "engine/base/DateTime.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "game/config/abtest/AbtestController.h"
#include "game/session/audio/PlaySongPreviewManager.h"
#include "game/songlists/commerce/ChartRankingManager.h"
#include "game/songlists/older/WrapSongList.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

namespace {

constexpr float kRingEnds = 0.9f;
constexpr int kNotCharted = 21;  // a previous rank
constexpr float kLongestPause = 1.5f;

}  // namespace

void ShowTouchZone(VisualState* zone) {
    if (zone) zone->SetState(1 + AbtestController::Instance().GetOptionAb("AB_TOUCH_ZONE_BTN_PLAY"));
}

void PreviewButton::Show(SongPtr song) {
    song_ = std::move(song);
    Owner().SetActive(song_ && !song_->urlPreview.empty());
    Follow();
}

void PreviewButton::PlayPreview() const { PlaySongPreviewManager::Instance().PlayPreview(song_); }

void PreviewButton::OnEnabled() {
    using enum MessageBusType;
    for (const MessageBusType type : {OnPlayPreview, OnStopPreview, OnProgressPreview, FailToLoadPreview, RewardClose})
        messages_.Add(type, {this, &PreviewButton::Follow});
    Follow();
}

void PreviewButton::Follow(const Message& message) {
    const bool isHeard = song_ && PlaySongPreviewManager::Instance().IsSongPlaying(song_->id, song_->zrmID);
    idle->SetActive(!isHeard);
    playing->SetActive(isHeard);
    const auto* heard = isHeard ? message.data.Find<PreviewTypeCallBack>() : nullptr;
    ring->Owner().SetActive(heard && heard->progress <= kRingEnds);
    if (heard) ring->fillAmount = 1 - heard->progress;
}

void SongStatusBanner::Show(const std::string& status) {
    const bool isShown = status == "NEW" || status == "HOT";
    Owner().SetActive(isShown);
    if (!isShown) return;
    label->text = LocalizationData::Get(status);
    label->color = status == "NEW" ? newName : hotName;
}

void InstrumentIcon::Show(int category, bool isPremium, bool isLocked) {
    const auto instrument = static_cast<std::size_t>(category - 1);
    Owner().SetActive(instrument < instruments.size());
    if (instrument >= instruments.size()) return;
    Image& image = *Owner().Get<Image>();
    image.sprite = instruments[instrument];
    image.color = isPremium ? premiumColor : normalColor;
    image.color.a = isLocked ? 0.8f : 1;
}

void ItemChartControll::SetData(const ChartDataParseItem& data) {
    lblRank->text = std::to_string(data.rank);
    if (!listImgRank.empty())
        imgRank->sprite = listImgRank[std::min<std::size_t>(std::max(data.rank, 1), listImgRank.size()) - 1];
    const int climbed = data.previous - data.rank;
    const std::size_t status = data.previous >= kNotCharted ? 0 : climbed > 0 ? 1 : climbed < 0 ? 2 : 3;
    for (std::size_t i = 0; i < lStatus.size(); ++i) lStatus[i]->SetActive(i == status);
    if (status >= lStatus.size() || status == 0 || status == 3) return;
    if (Label* places = lStatus[status]->GetBelow<Label>()) places->text = std::to_string(std::abs(climbed));
}

void ChartLabelRow::SetUp(const lblChartData& data) {
    top->SetActive(data.top);
    bottom->SetActive(!data.top);
    const std::optional<DateTime> date = DateTime::Parse(ChartRankingManager::Instance().last_time);
    lbltop->text = date ? Format(LocalizationData::Get("572"), date->ToText("yyyy/MM/dd")) : "";
}

void StarSparkle::startEffect() {
    Owner().SetLocalAngles({0, 0, 0});
    Owner().SetLocalScale(Vec3{0});
    const float pause = TheRandom().Float(0, kLongestPause);
    Sequence cycle;
    cycle.Insert(pause, TurnBy(Owner(), {0, 0, 180}, 2 * duration));
    cycle.Insert(pause, ScaleTo(Owner(), scaleTo, duration).SetLoops(2, LoopKind::Yoyo));
    cycle_ = cycle.SetTarget(*this).OnComplete({this, &StarSparkle::startEffect});
}

void RotateEffect::ResetEffect() {
    scale_ = 0;
    direction_ = 1;
    delay_ = timer_ = TheRandom().Float(0, kLongestPause);
    Owner().SetLocalScale(Vec3{0});
}

void RotateEffect::OnFrame() {
    const Clock& clock = TheClock();
    if (timer_ > 0) return void(timer_ -= clock.delta);
    angle_ += rotateSpeed * clock.delta;
    Owner().SetLocalAngles({0, 0, angle_});
    const float step = scaleSpeed * direction_ * clock.delta;
    if (direction_ < 0 && scale_ <= 0) {
        direction_ = 1;
        timer_ = delay_;
        return Owner().SetLocalScale(Vec3{0});
    }
    if (scale_ >= scaleTo) direction_ = -1;
    scale_ += step;
    Owner().SetLocalScale({scale_, scale_, 1});
}

}  // namespace game
