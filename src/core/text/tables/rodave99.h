/*
 * Numbers the lines of this table's text files and names the file for each language.
 */
#pragma once
#include "core/text/text_table.h"

// Texts of the Rodave99 table.
enum class LTEXTRODAVE99IDX {  // clang-format off
    // Each value is the number of a non-empty line, counted from 0, so the order must be that of
    // both files; T_OUT reads the fourth.
    T_USER_SHUFFLE, T_CHOOSE_SHUFFLE, T_DRAGE_SHUFFLE, T_OUT, T_STANDUP, T_YES, T_CANCLE, T_WATTING, T_CARDMIX,
    T_SHUFFLE, T_USERINFO_STATE, T_GOSHOP_TITLE, M_GOSHOP_MESSAGE, TEXT_OK, TEXT_NO, T_POPUPTITLE, T_GUIDECHECKBOX,
    T_OPTION, T_USERINFOTITLE, T_DIS_TITLE, M_DIS_MESSAGE, T_MAX  // clang-format on
};

template <>
inline constexpr TextSource kTextSource<LTEXTRODAVE99IDX>{
    {"Text/L_TEXT_RODAVE99_ENGLISH", "Text/L_TEXT_RODAVE99_INDONESIA"}, true};

using LTEXTRODAVE99 = TextTable<LTEXTRODAVE99IDX>;
