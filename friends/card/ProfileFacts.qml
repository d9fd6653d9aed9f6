import QtQuick
import Mivo.Friends
import Mivo.Ui

// What a robot tells of itself, from profileWords().
Column {
    id: facts

    required property var words

    width: parent.width
    spacing: Theme.gapTiny + 4

    ProfileFact { caption: Texts.get("QUOR_STR_LBL_FRIEND_NICKNAME_PUBLIC"); value: facts.words.ownerNickname ?? "" }
    ProfileFact { caption: Texts.get("QUOR_STR_LBL_OZLE_SCRN_SEX"); value: facts.words.gender ?? "" }
    ProfileFact { caption: Texts.get("QUOR_STR_LBL_OZLE_SCRN_BIRTHDAY"); value: facts.words.birthday ?? "" }
    ProfileFact { caption: Texts.get("QUOR_STR_LBL_FRIEND_MIVO_ADDRESS"); value: facts.words.homeArea ?? "" }
    ProfileFact { caption: Texts.get("QUOR_STR_LBL_PROFILE_DANCE_LATEST"); value: facts.words.dance ?? "" }
    ProfileFact {
        caption: Texts.get("QUOR_STR_LBL_PROFILE_FAVORITE_FOOD")
        value: [facts.words.likes, facts.words.interests].filter(line => line).join("\n")
    }
}
