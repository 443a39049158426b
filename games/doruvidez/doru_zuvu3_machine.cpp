// Not written yet.
#include "games/doruvidez/doru_zuvu3.h"

void DoruZuvu3::_boss_intro() { not_ported("_boss_intro"); }
void DoruZuvu3::ZuvuWindow(int, int) { not_ported("ZuvuWindow"); }
void DoruZuvu3::MortWindow(int, int) { not_ported("MortWindow"); }
bool DoruZuvu3::BossTypeText(std::string_view) { not_ported("BossTypeText"); }
bool DoruZuvu3::BossDelay(int) { not_ported("BossDelay"); }
bool DoruZuvu3::_boss_skipped() { not_ported("_boss_skipped"); }
void DoruZuvu3::SpawnArm(int, int) { not_ported("SpawnArm"); }
void DoruZuvu3::ArmThink(PObj &) { not_ported("ArmThink"); }
void DoruZuvu3::SpawnFoot(int, int, int) { not_ported("SpawnFoot"); }
void DoruZuvu3::FootThink(PObj &) { not_ported("FootThink"); }
void DoruZuvu3::FootIdle(PObj &) { not_ported("FootIdle"); }
void DoruZuvu3::SpawnSpark(int, int) { not_ported("SpawnSpark"); }
void DoruZuvu3::SparkThink() { not_ported("SparkThink"); }
void DoruZuvu3::SparkContact(Obj &, Obj &) { not_ported("SparkContact"); }
void DoruZuvu3::SpawnHeart(int, int) { not_ported("SpawnHeart"); }
void DoruZuvu3::HeartThink() { not_ported("HeartThink"); }
void DoruZuvu3::HeartContact(Obj &, Obj &) { not_ported("HeartContact"); }
void DoruZuvu3::DestroyArms(PObj &) { not_ported("DestroyArms"); }
void DoruZuvu3::DestroyCrushingMachine(PObj &) { not_ported("DestroyCrushingMachine"); }
void DoruZuvu3::ExplodeTile(int, int, int) { not_ported("ExplodeTile"); }
