#include "game/safemode/tabbyfray/story/IllustrationSequenceMgr.h"

#include "game/safemode/tabbyfray/panels/ChapterIntroPanel.h"
#include "game/safemode/tabbyfray/story/ChapterIntroSequence.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

void IllustrationSequenceMgr::InitChapterIntro(const engine::Ref<ChapterIntroSequence>& sequence,
                                               const CallBack& endCallBack) {
    Tell(sequence, endCallBack, false);
}

void IllustrationSequenceMgr::Tell(const engine::Ref<ChapterIntroSequence>& sequence, const CallBack& endCallBack,
                                   bool isInRun) {
    _curChapterIntro = sequence;
    _endAction = endCallBack;
    _curPage = _curStep = 0;
    if (!sequence) return SkipAll();
    UIMgr::Instance().ShowPanel<ChapterIntroPanel>(E_UILayer::Top, [this, isInRun](ChapterIntroPanel& panel) {
        _introPanel = panel;
        panel.EndWithBackKey(!isInRun);                         // in a run the back key pauses instead
        if (_curPage == 0 && _curStep == 0) ShowCurrentStep();  // two taps may have asked for it
    });
}

// Who tries a level again knows how it began.
void IllustrationSequenceMgr::TellOnce(const engine::Ref<ChapterIntroSequence>& sequence, const CallBack& endCallBack) {
    const bool isTold = sequence && told_.contains(sequence->Path());
    Tell(isTold ? nullptr : sequence, endCallBack, true);
}

void IllustrationSequenceMgr::ShowCurrentStep() {
    if (!_curChapterIntro || !_introPanel) return;
    for (; _curPage < _curChapterIntro->pages.size(); ++_curPage, _curStep = 0) {
        const IllustrationStep& page = _curChapterIntro->pages[_curPage];
        if (page.illustrations.empty()) {
            ++_curPage;
            return _introPanel->UpdateTextIntro(page.textId);
        }
        if (page.illustrations.size() == 1) {
            ++_curPage;
            return _introPanel->UpdateCheck(false, 0, page.illustrations[0]);
        }
        if (_curStep < page.illustrations.size()) {
            const engine::Ref<engine::Sprite> picture = page.illustrations[_curStep++];
            return _introPanel->UpdateCheck(true, static_cast<int>(_curStep), picture);
        }
    }
    End();
}
void IllustrationSequenceMgr::End() {
    if (!_curChapterIntro) return;
    told_.insert(std::exchange(_curChapterIntro, nullptr)->Path());
    UIMgr::Instance().HidePanel<ChapterIntroPanel>();
    SkipAll();
}
void IllustrationSequenceMgr::SkipAll() {
    if (const CallBack after = std::exchange(_endAction, {})) after();
}

}  // namespace game::tabbyfray
