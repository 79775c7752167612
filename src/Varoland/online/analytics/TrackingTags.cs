/*
 * Supplies the vocabulary for the reports that TrackingManager builds. Categories, actions,
 * labels, screens and timings go out as the text of their member through ToString, so renaming one
 * changes what the service receives, while moving it doesn't. CustomDimension works the other way
 * round: it is cast to int, so there the position counts and the name doesn't.
 */
namespace Varoland;

/// <summary>What a report is about.</summary>
public enum TrackingCategory
{
    GENERAL,
    UPGRADE,
    INTRO,
    TUTORIAL,
    MAINMENUE,
    QUEST,
    MARKET,
    ACHIEVEMENT,
    SCANNER,
    SLOTMACHINE,
    DECOR,
    STAFF,
    SPECIALEVENTS,
    BAKINGGAME,
    GLIMMARK,
    VIDEOCOMMERCIAL,
    PROSPECTLINK,
}

/// <summary>What happened.</summary>
public enum TrackingAction
{
    SEEN,
    SWIPE,
    RESETGAME,
    PUSHOPTION,
    LIKE,
    DONE,
    DELETE,
    UPGRADE,
    TIME,
    PLAYED,
    ABORT,
    SUCCESS,
    FAIL,
    CHANGECOUNTRY,
    BUILD,
    CHANGEJOB,
    STARTED,
    CODEVALID,
    CODEINVALID,
    CODEALREADYUSED,
    SCANSUCCESS,
    SCANFAIL,
    SCANABORT,
    DECLINED,
}

/// <summary>What its value means.</summary>
public enum TrackingLabel
{
    COINS,
    SWIPETAB,
    MARKETLEVEL,
    CHECKOUTLEVEL,
    PARKINGLOTLEVEL,
    CARTSTATIONLEVEL,
    DEKOID,
    JOBID,
    QUESTID,
    DAILYID,
    COUNTRYCODE,
    SPECIALEVENT,
    ACHIEVEMENT,
    INTROSCREENID,
    TUTORAILID,
    SWITCH,
    PACKAGES,
    SUPPLIERLEVEL,
    CODEUSED,
}

/// <summary>By what reports are sorted.</summary>
public enum CustomDimension
{
    /// <summary>
    /// Each member takes the number after the one before, so QUESTID is 8 and COMMERCIALVIDEOLIST
    /// 17. A new one belongs at the end, since one put in between would shift all that follow.
    /// </summary>
    SWIPETAB = 1,
    MARKETLEVEL,
    CHECKOUTLEVEL,
    PARKINGLOTLEVEL,
    CARTSTATIONLEVEL,
    DEKOID,
    JOBID,
    QUESTID,
    DAILYID,
    COUNTRYCODE,
    SPECIALEVENT,
    ACHIEVEMENT,
    INTROSCREENID,
    TUTORAILID,
    PUSCHENABLED,
    SUPPLIERLEVEL,
    COMMERCIALVIDEOLIST,
}

/// <summary>The screens that are reported.</summary>
public enum ScreenName
{
    QUESTTAB,
    MARKETTAB,
    TROPHYTAB,
    HELPTAB,
    STATISTICSTAB,
    MORETAB,
    CHANGEGOODS,
    SCANNER,
    SLOTMACHINE,
    BAKINGGAME,
    SUPPLIER,
    GLIMMARK,
    MARKETSCENE,
}

/// <summary>What took time.</summary>
public enum TimingCategoy
{
    SCANNER,
    TUTORIAL,
}

public enum TimingName
{
    DOWNLOADTIME,
    PRODUCTSCANTIME,
    VIEWTIME,
}
