#pragma once

namespace protocol {
class BaseHero;
}

// The page on which a hero trains attributes. The result counts only if the player saves it.
void Hero_Train_Open(int heroID);
void Hero_Train_RefreshPage();
void Hero_Train_RefreshOtherInfo();                                    // the player's diamonds
void Hero_Train_RunTrainSuccAction(const protocol::BaseHero& before);  // animates the saved changes
void Hero_Train_PlayLevelupEffect();
int Hero_Train_GetTrainMaxPoint();  // the highest value that an attribute can be trained to
