namespace Ostrevalde.Game.Session;

/// <summary>Where players write reviews. Here it is a page on the web.</summary>
public class ReviewService
{
    public virtual Task LaunchReview()
    {
        if (OperatorPages.Reviews is { } page) World.Current.Host.OpenPage(page);
        return Task.CompletedTask;
    }
}

/// <summary>Leads the player to the reviews, and tells when he is back.</summary>
public sealed class RaterController : MonoSingleton<RaterController>
{
    public static readonly Event EventReviewDone = new();

    public static ReviewService Service { get; set; } = new();

    StepTask? review;

    public void TryLaunchInAppReview()
    {
        if (review is not { IsRunning: true }) review = Run(StartAppReview());
    }

    static IEnumerator<Wait> StartAppReview()
    {
        yield return Wait.For(Service.LaunchReview());
        EventReviewDone.Invoke();
    }
}
