#include "event/newcomer/GoldenAge.h"

#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "UISystem/ItemSource.h"
#include "core/Module.h"
#include "core/Text.h"
#include "event/Event.h"
#include "outside/MainMenuBar.h"

bool Event_GoldenAge_IsGuideReaded() { return true; }

MODULE(Events, GoldenAge) {
  ItemSource_On(SOURCE_TYPE_GOLDENAGE, [](int, int) -> ItemWay {
    if (!MainMenuBar_IsGoldenAgeBtnGuideVisible()) return {};
    return {"ui_event_EvtEntr_GoldenAge.png", GetGameTextChar("LC_EVENT_Golden_age_2"),
            [] { Event_GotoByType(SOLO_GOLDEN_AGE); }};
  });
}
