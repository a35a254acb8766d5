#pragma once

namespace protocol {
class BaseHero;
}

// The page on which a hero trains his attributes. What a training brings counts once the player has saved it.
void Hero_Train_Open(int heroID);
void Hero_Train_RefreshPage();
void Hero_Train_RefreshOtherInfo();                                    // the player's diamonds
void Hero_Train_RunTrainSuccAction(const protocol::BaseHero& before);  // moves what was saved into place
void Hero_Train_PlayLevelupEffect();
int Hero_Train_GetTrainMaxPoint();  // how far one attribute can be trained
