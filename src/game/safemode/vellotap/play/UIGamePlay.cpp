#include "game/safemode/vellotap/play/UIGamePlay.h"

#include "engine/draw/material/Material.h"
#include "engine/ui/UiTweens.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/data/SongListManager.h"

namespace game::vellotap {

using engine::Ease;

void UIGamePlay::OnCreated() {
    _scoreModel = std::make_shared<ScoreModel>();
    _scorePresenter.emplace(_scoreModel, _scoreView);
    _matBg = _srBgNormal->OwnMaterial();
}

// ---------------------------------------------------------------- the song's mood
void UIGamePlay::OnFirstFrame() {
    const bool isLesson = !ThePlayer().IsDoneTutorial;
    _objPlayerHP->SetActive(!isLesson);
    const SongRef song = SongListManager::songDataCurrent();
    if (isLesson || !song) return;
    if (const auto type = engine::TypeFor<BgType>::Get().NumberByAnyCase(song->ThemeID))
        ShowBackground(static_cast<BgType>(*type));
}

void UIGamePlay::ShowBackground(BgType type) {
    const bool isSpecial = type == BgType::blue || type == BgType::green;
    _srBgNormal->Owner().SetActive(!isSpecial);
    _srBgSpecial->Owner().SetActive(isSpecial);
    if (isSpecial) _srBgSpecial->color = _dictBgColor[type];
    else if (const auto sprite = _dictBgSprite.find(type); sprite != _dictBgSprite.end())
        _srBgNormal->sprite = sprite->second;
    if (const auto hills = _dictHills.find(type); hills != _dictHills.end())
        _bg2->Get<engine::SpriteRenderer>()->sprite = hills->second;
    if (type == BgType::dark) _isLoopBg = true;
    if (type == BgType::dark || type == BgType::light) {
        _spaceship->SetActive(type == BgType::dark);
        _bg2->SetActive(type == BgType::light);
    }
}
void UIGamePlay::OnFrame() {
    if (_isLoopBg && _matBg) _matBg->Set("_SpeedY", speed);
}

// ---------------------------------------------------------------- calls
engine::Routine UIGamePlay::ActiveReadyGo() {
    co_await engine::Seconds(1.5);
    _skeletonReady->Owner().SetActive(true);
    _skeletonReady->speed = 0.5f;
    _skeletonReady->Play("animation");
    co_await engine::Seconds(2.3);
    _skeletonReady->Owner().SetActive(false);

    engine::Entity& go = _goImage->Owner();
    go.SetActive(true);
    go.SetLocalScale(engine::Vec3(0));
    const auto to = [&](float scale, double seconds) { return engine::ScaleTo(go, scale, seconds); };
    engine::Sequence call;
    call.Append(to(1.2f, 0.3).SetEase(Ease::OutBack))
        .Append(to(0.9f, 0.1))
        .Append(to(1.1f, 0.1))
        .Append(to(1, 0.1))
        .Wait(0.5)
        .Append(to(0, 0.3).SetEase(Ease::InBack))
        .Call({go, [&go] { go.SetActive(false); }});
    call.SetTarget(go);
    co_await engine::Seconds(1.5);
}

engine::Routine UIGamePlay::PlayCountdown() {
    _txtCounterRevive->Owner().SetActive(true);
    for (const char* call : {"3", "2", "1", "GO!"}) {
        _txtCounterRevive->SetText(call);
        co_await engine::Seconds(timeBetweenNumbers);
    }
    _txtCounterRevive->Owner().SetActive(false);
}

void UIGamePlay::ShowEndText() {
    if (_scoreModel->MissCount > 0) _endTextController->ShowAwesomeText();
    else _endTextController->ShowFullComboText();
}

// ---------------------------------------------------------------- hearts and blows
void UIGamePlay::MinusHp(int hp) {
    engine::Entity& object = _txtMinus->Owner();
    _sequence.Kill();
    _txtMinus->color.a = 1;
    _txtMinus->SetText("-" + std::to_string(hp));
    object.SetActive(true);
    object.SetLocalPosition({0, 0, 0});
    engine::Sequence rise;
    rise.Append(engine::MoveLocalYTo(object, 30, 1).SetEase(Ease::InCubic)).Join(engine::FadeTo(*_txtMinus, 0, 1));
    rise.SetTarget(*this).OnComplete({object, [&object] {
                                          object.SetActive(false);
                                          object.SetLocalPosition({0, 0, 0});
                                      }});
    _sequence = rise;
}

void UIGamePlay::ActiveObjHit(bool active) {
    _objHit->SetActive(active);
    _counterHit = 0;
}
void UIGamePlay::IncreaseHit() { _txtHit->SetNumber(++_counterHit); }

}  // namespace game::vellotap
