#include "game/safemode/tabbyfray/run/RhythmCreateMgr.h"

#include "engine/base/text/Format.h"
#include "engine/input/Input.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/safemode/tabbyfray/assets/PoolMgr.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/core/DebugExt.h"
#include "game/safemode/tabbyfray/core/GameConstHelper.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/levels/GameObjHelper.h"
#include "game/safemode/tabbyfray/levels/MapManager.h"
#include "game/safemode/tabbyfray/panels/Level2HUDPanel.h"
#include "game/safemode/tabbyfray/panels/LevelFailPanel.h"
#include "game/safemode/tabbyfray/panels/LevelWinPanel.h"
#include "game/safemode/tabbyfray/panels/PausePanel.h"
#include "game/safemode/tabbyfray/run/GruffpawBossEnemy.h"
#include "game/safemode/tabbyfray/run/RhythmCreateEnemy.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"
#include "game/safemode/tabbyfray/story/ChapterIntroSequence.h"
#include "game/safemode/tabbyfray/story/IllustrationSequenceMgr.h"
#include "game/safemode/tabbyfray/tables/TableMgr.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"
#include "game/safemode/tabbyfray/view/BackgroundManager.h"
#include "game/safemode/tabbyfray/world/HealthItem.h"

namespace game::tabbyfray {

using enum E_EventType;

namespace {

constexpr const char* kEnemy = "Prefabs/Enemy/Enemy_RhythmCreate";
constexpr const char* kBoss = "Prefabs/Enemy/GruffpawBoss";
constexpr const char* kHeal = "Prefabs/Interactions/HealItem";
constexpr int kBossComes = 2300, kBossCharges = 2301, kBossLeaves = 2302, kLastBossRow = 2399, kHealRow = 9999;
constexpr int kFirstKey = 21;

engine::Entity& CopyOf(const char* address) {
    return engine::Copy(*engine::TheAssets().Load<engine::Template>(address));
}

}  // namespace

// ---------------------------------------------------------------- the start
void RhythmCreateMgr::OnFirstFrame() {
    MusicMgr::Instance().StopBKMusic(true);  // the run is timed by its own music
    RhythmMgr::Instance().CancelFunc(true);
    listeners_.Add<engine::Ref<RhythmCreateEnemy>>(E_Rhythm_Monster_Dead, {this, &RhythmCreateMgr::OnMonsterDead});
    listeners_.Add(E_Player_GetDamage, {this, &RhythmCreateMgr::OnPlayerGetDamage});
    listeners_.Add(E_Level_End, {this, &RhythmCreateMgr::OnLevelEnd});
    listeners_.Add(E_Player_Die, {this, &RhythmCreateMgr::OnPlayerDead});
    Prepare();
    IllustrationSequenceMgr::Instance().TellOnce(chapterIntro, {*this, [this] {
                                                                    UIMgr::Instance().ShowPanel<Level2HUDPanel>(
                                                                        E_UILayer::Top,
                                                                        {*this, [this](Level2HUDPanel& panel) {
                                                                             _level2HUDPanel = panel;
                                                                             Init();
                                                                         }});
                                                                }});
}
// Loads what comes later, so that no frame has to wait for it.
void RhythmCreateMgr::Prepare() const {
    constexpr std::size_t kAtOnce = 10;
    std::vector<engine::Ref<engine::Entity>> foes;
    for (std::size_t i = 0; i < kAtOnce; ++i) foes.emplace_back(PoolMgr::Instance().GetObj(kEnemy));
    for (const auto& foe : foes) PoolMgr::Instance().PushObj(*foe);
    for (const auto& [id, path] : GameConstHelper::MonsterId2PicPathDic())
        engine::TheAssets().Load<engine::Sprite>(path);
    for (const char* address : {kBoss, kHeal}) engine::TheAssets().Load<engine::Template>(address);
}

void RhythmCreateMgr::Init() {
    constexpr float kCountIn = 2;
    _time = 0;
    _curIndex = 0;
    _comboNum = _maxCombo = perfectNum = goodNum = 0;
    if (const cfg::Tables* tables = TableMgr::Instance().Tables()) {
        const auto* level = tables->TbLevel2Conf.GetOrDefault(kFirstKey + static_cast<int>(curLevel));
        if (level) _curLevelDatas = level->LevelDatas;
    }
    if (_curLevelDatas.empty()) engine::LogError("the run has no rows");
    _level2HUDPanel->GameStart(kCountIn);
    MusicMgr::Instance().PlaySound("2-Ready Go");
    const auto [chapter, level] = GameConstHelper::GetCurScene();
    MapManager::Instance().UpdateCurLevel(chapter, level, false);
    _isGameStart = true;
    UIMgr::Instance().GetPanel<PausePanel>([](PausePanel& panel) { panel.HideToggle(); });
}
void RhythmCreateMgr::StartMusic() { MusicMgr::Instance().PlayBKMusic(music, false); }

void RhythmCreateMgr::OnFrame() {
    if (engine::TheInput().Down(engine::Key::P) && DebugExt::IsDeveloper()) {
        EventCenter::Instance().EventTrigger(E_Level_End);
    }
    if (_isGameStart) {
        _time += engine::TheClock().delta;
        if (_time < gameStartPerformTime) return;
        _isCreating = true;
        _isGameStart = false;
        startMusic_ = engine::After(musicDelay, {this, &RhythmCreateMgr::StartMusic}).SetLife(*this);
    }
    if (!_isCreating) return;
    const MusicMgr& player = MusicMgr::Instance();
    _time = static_cast<float>(player.GetCurMusicTime()) + Create2AtkTime();
    if (_level2HUDPanel) _level2HUDPanel->UpdateSlider(player.GetCurMusicPercent());
    if (_curIndex < _curLevelDatas.size() && _time >= _curLevelDatas[_curIndex].Time) Fire(_curIndex++);
    if (_curIndex != _curLevelDatas.size()) return;
    engine::Log("创建完成,节奏结束");
    ++_curIndex;
    const engine::AudioSource* source = player.BkMusic().Get();
    const double left = source ? source->Length() - source->Time() : 0;
    end_ = engine::After(left, [] { EventCenter::Instance().EventTrigger(E_Level_End); }).SetLife(*this);
}

// ---------------------------------------------------------------- what comes
float RhythmCreateMgr::Create2AtkTime() const {
    if (!playerAtkTrans || !createTrans) return 0;
    return std::abs(playerAtkTrans->Position().x - createTrans->Position().x) / moveLeftSpeed;
}

void RhythmCreateMgr::Fire(std::size_t index) {
    const int picId = _curLevelDatas[index].PicId;
    if (picId == _healHpId) CreateHeal();
    else if (picId >= kBossComes && picId <= kLastBossRow) BossAction(picId);
    else CreateEnemy(picId, index);
}
void RhythmCreateMgr::CreateHeal() const {
    engine::Log("加血");
    engine::Entity& item = CopyOf(kHeal);
    const engine::Vec3 from = createTrans->Position();
    item.SetPosition({from.x, PlayerMgr::Instance().PlayerPos().y + GameObjHelper::GetHalfYCollder(&item) + 1, from.z});
    if (auto* milk = item.Get<HealthItem>()) milk->MoveInit(moveLeftSpeed);
}
void RhythmCreateMgr::BossAction(int picId) {
    if (picId == kBossComes) {
        _isInBossTime = true;
        _maoDie = CopyOf(kBoss).Get<GruffpawBossEnemy>();
        if (_maoDie) _maoDie->Init(*this);
    } else if (picId == kBossCharges || picId == kBossLeaves) {
        if (_maoDie) _maoDie->MoveLeftAtk(picId == kBossLeaves);
        if (picId == kBossLeaves) _isInBossTime = false;
    }
}
void RhythmCreateMgr::CreateEnemy(int picId, std::size_t index) {
    constexpr float kUnderWay = 5;
    if (_isInBossTime && _maoDie) _maoDie->PlaySummon();
    engine::Entity& made = PoolMgr::Instance().GetObj(kEnemy);
    auto* enemy = made.Get<RhythmCreateEnemy>();
    enemy->Init(picId, static_cast<int>(index), moveLeftSpeed, kUnderWay);
    enemy->timeCounter = _time - _curLevelDatas[index].Time;  // catches up with a late frame
    made.SetPosition(createTrans->Position() - engine::Vec3(enemy->timeCounter * moveLeftSpeed, 0, 0));
    coming_.emplace_back(enemy);
}
// Logs how late each foe reaches the hero, or would have done if it was beaten before.
void RhythmCreateMgr::OnLateFrame() {
    std::erase_if(coming_, [this](const engine::Ref<RhythmCreateEnemy>& enemy) {
        if (!enemy || (!enemy->isDead && enemy->timeCounter < Create2AtkTime())) return !enemy;
        const float due = _curLevelDatas[static_cast<std::size_t>(enemy->createId)].Time;
        const float late = _time - enemy->timeCounter - due;
        engine::Log(engine::Format("foe {0} arrives {1:F1} ms late", enemy->createId, late * 1000));
        return true;
    });
}

// ---------------------------------------------------------------- grades
int RhythmCreateMgr::TotalPerfectNum() const {
    return static_cast<int>(std::ranges::count_if(
        _curLevelDatas, [](const cfg::LevelData& row) { return row.PicId != kBossComes && row.PicId != kHealRow; }));
}
std::string RhythmCreateMgr::GetAccuracy() const {
    const int total = 2 * TotalPerfectNum();
    return engine::FormatNumber(total > 0 ? (goodNum + 2 * perfectNum) * 100.0 / total : 0.0, "N2");
}
void RhythmCreateMgr::AddCombo(bool needAddPerfect) {
    ++_comboNum;
    if (needAddPerfect) ++perfectNum;
    _maxCombo = std::max(_maxCombo, _comboNum);
    if (_level2HUDPanel) _level2HUDPanel->UpdateCombo(_comboNum);
}
void RhythmCreateMgr::OnMonsterDead(engine::Ref<RhythmCreateEnemy> enemy) {
    AddCombo(false);
    const float off = std::abs(enemy->timeCounter - Create2AtkTime());
    engine::Log(engine::Format("foe {0} is struck {1:F1} ms off", enemy->createId, off * 1000));
    if (off > goodTimeOffset) return;
    const bool isPerfect = off <= perfectTimeOffset;
    ++(isPerfect ? perfectNum : goodNum);
    ShowGrade(isPerfect);
}
void RhythmCreateMgr::ShowGrade(bool isPerfect) {
    constexpr double kSeconds = 0.3;
    if (engine::Entity* perfect = playerAtkTrans->Find("Perfect")) perfect->SetActive(isPerfect);
    if (engine::Entity* good = playerAtkTrans->Find("Good")) good->SetActive(!isPerfect);
    PlayerMgr::Instance().PlayerAnimTrigger("isHit");
    hideGrade_.Kill();
    hideGrade_ = engine::After(kSeconds, {this, &RhythmCreateMgr::HideGrade}).SetLife(*this);
}
void RhythmCreateMgr::HideGrade() {
    for (const char* name : {"Perfect", "Good"}) {
        if (engine::Entity* grade = playerAtkTrans->Find(name)) grade->SetActive(false);
    }
}
void RhythmCreateMgr::OnPlayerGetDamage() {
    _comboNum = 0;
    if (_level2HUDPanel) _level2HUDPanel->UpdateCombo(0);
}

// ---------------------------------------------------------------- the end
void RhythmCreateMgr::End() {
    RhythmMgr::Instance().EndPauses();
    MusicMgr::Instance().StopBKMusic(false);
    _isCreating = _isGameStart = false;
    end_.Kill();
    startMusic_.Kill();
    BackgroundManager::Instance().GlobalPause();
}
void RhythmCreateMgr::OnLevelEnd() {
    if (std::exchange(isOver_, true)) return;
    End();
    UIMgr::Instance().HidePanel<Level2HUDPanel>();
    UIMgr::Instance().ShowPanel<LevelWinPanel>(E_UILayer::Top);
}
void RhythmCreateMgr::OnPlayerDead() {
    if (std::exchange(isOver_, true)) return;
    End();
    UIMgr::Instance().ShowPanel<LevelFailPanel>(E_UILayer::Top);
}
void RhythmCreateMgr::OnDisabled() {
    listeners_.Clear();
    if (auto* rhythm = RhythmMgr::GetInstance(false)) rhythm->CancelFunc(false);
    UIMgr::Instance().HidePanel<Level2HUDPanel>();
}

}  // namespace game::tabbyfray
