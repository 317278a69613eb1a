/*
 * Cuts one localized sentence at its separator and writes the two pieces into labels.
 */
#include "game/ui/text/SplitTextPic.h"

#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "game/ui/LocalizationData.h"

namespace game {

void SplitTextPic::UpdateText() {
    const std::string sentence = LocalizationData::Get("670");
    std::vector<std::string> pieces =
        engine::Split(keySplit.empty() ? sentence : engine::Replace(sentence, keySplit, "-"), "-");
    // Both indexes below must exist: without a separator the second piece is empty.
    pieces.resize(2);
    if (text1) text1->text = pieces[0];
    if (text2) text2->text = pieces[1];
}

}  // namespace game
