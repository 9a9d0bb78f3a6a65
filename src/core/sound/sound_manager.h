#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/device/audio.h"

// Plays music on one channel, and sounds, which are known by number, on several others.
class cSoundManager : public Component {
public:
    static inline Ref<cSoundManager> g_Instance;

    Ref<AudioSource> _BGMAudioSource;
    std::vector<Ref<AudioSource>> _AudioSource;

    void InitializeChannel(int nChannel);
    // These return none if there is no such channel or clip.
    AudioSource* GetEmptyAudioSource() const;
    AudioSource* GetAudioSource(const AudioClip* clip) const;
    AudioClip* GetAudioClip(int nNumber) const;
    bool IsInClipList(int nNumber) const { return _dictAudioClip.contains(nNumber); }

    void SetBGM(AudioClip* clip) { _BGMAudioSource->clip = clip; }
    void PlayBGM();
    void StopBGM() { _BGMAudioSource->Stop(); }

    // Plays nothing if every channel is busy.
    void PlaySound(int nNumber);
    void StopSound(const AudioClip* clip);
    void StopSound(int nNumber) { StopSound(GetAudioClip(nNumber)); }
    // A number keeps the first clip that it is given.
    void SetAudioClip(const std::string& strPath, int nNumber) { SetAudioClip(nNumber, AudioClip::Find(strPath)); }
    void SetAudioClip(int nNumber, AudioClip* clip);

    // `nType` 1: the music, anything else: the sounds.
    void SetMute(bool bMute, int nType);
    void SetVolume(float fVolume, int nType);

    void Build() override;
    void OnCreate() override;
    void OnStart() override;

private:
    std::vector<Ref<AudioSource>> ChannelsOf(int nType) const;
    std::map<int, Ref<AudioClip>> _dictAudioClip;
};
