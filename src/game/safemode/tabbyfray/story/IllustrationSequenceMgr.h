#pragma once
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

class ChapterIntroPanel;
class ChapterIntroSequence;

// Pages through a part of the story.
class IllustrationSequenceMgr : public BaseManager<IllustrationSequenceMgr> {
public:
    using CallBack = engine::Delegate<void()>;
    void InitChapterIntro(const engine::Ref<ChapterIntroSequence>& sequence, const CallBack& endCallBack);
    // For levels: who plays one again in the same run does not see its story twice.
    void TellOnce(const engine::Ref<ChapterIntroSequence>& sequence, const CallBack& endCallBack);
    void ShowCurrentStep();  // the next picture or page, or the end
    void End();              // closes the story, even before its last page
    void SkipAll();          // calls endCallBack without telling anything

private:
    void Tell(const engine::Ref<ChapterIntroSequence>& sequence, const CallBack& endCallBack, bool isInRun);
    engine::Ref<ChapterIntroSequence> _curChapterIntro;
    CallBack _endAction;
    engine::Ref<ChapterIntroPanel> _introPanel;
    std::set<std::string> told_;
    std::size_t _curPage = 0, _curStep = 0;  // _curStep: pictures of a strip that are shown
};

}  // namespace game::tabbyfray
